/*
 * Builds the full-screen page that closes the journey and brings it to life. Create stacks the lit
 * grove, the lantern with its beams, the step's texts, four numbers, the things still unseen and
 * the button, reading the player's data once, so the page does not follow later changes. It stays
 * transparent until Feast is told that the step is showing; Feast then fades it in and changes the
 * music, and puts the camp's music back when it is destroyed. The button turns the view to the
 * lighthouse.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The end of the way: the grove under its lighthouse, what the player has done, and what he has not seen yet.</summary>
internal static class JourneyPage
{
    private const float Width = 1000f;
    private const float CountTime = 1.4f;
    /// <summary>
    /// Four discs reach 20 + 3 * 130 + 118 = 528 from the right edge, and the text beside them ends
    /// at 460 from the left, which just fits the Width of 1000. A fifth would cover the text.
    /// </summary>
    private const int MostUnseen = 4;
    private const float LighthouseZoom = 2f;

    private static GameContext Game => Contexts.sharedInstance.game;

    private static PlayerEntity Player => Contexts.sharedInstance.player.playerDataEntity!;

    public static RectNode Create(TutorialStepSource step)
    {
        var root = new RectNode(step.Id).Fill();
        root.Add(new Shape(new LitGrovePart(Player.discoveryBook.discoveredObjects.Contains("minion_3"))) { IsHitTarget = true });
        AddLight(root);
        Kit.Label(root, step.Page!, Theme.Type.Result with { Size = 124f }, Width, 180f).Place().At(Corner.Center, 0f, 850f);
        // The lines are centred at -236, -292 and -348. A fourth, at -404, would run into the
        // number panels, whose top edge is at -371.
        for (var i = 0; i < step.Say.Count; i++)
        {
            var style = Theme.Type.Body with { Size = 44f, Color = i == 0 ? Theme.White : Theme.Number, Outline = Theme.Ink };
            Kit.Label(root, step.Say[i], style, Width, 60f).Place().At(Corner.Center, 0f, -236f - (56f * i));
        }

        AddNumbers(root.AddRect("Numbers", Width, 190f).At(Corner.Center, 0f, -466f));
        AddWishes(root);
        var button = Kit.Button(root, Theme.Gold, "BACK TO THE GROVE", 860f, 160f, ShowLighthouse);
        button.Place().At(Corner.Center, 0f, -880f);
        button.Node.Add(new StepButton("ok"));
        button.Node.Add<EscapeKey>();
        root.AddRect("Confetti").Fill().Add(new Confetti());
        // The group starts at 0 and only Feast raises it, so the page stays invisible until Showed
        // is called.
        root.Add(new Feast(root.Add(new OpacityGroup { Alpha = 0f })));
        return root;
    }

    /// <summary>The view comes to rest on the newest one.</summary>
    private static void ShowLighthouse()
    {
        // A focus that is already set is left alone, and without a lighthouse nothing happens, as
        // MaxBy gives null for an empty set.
        if (!Game.hasFocus && Game.GetEntitiesWithId(Constants.Game.LIGHTHOUSE).MaxBy(static entity => entity.creationIndex) is { } lighthouse)
        {
            Game.SetFocus(lighthouse.position.value, LighthouseZoom, Constants.Game.FOCUS_TIME);
            // Has to come after SetFocus: until then there is no focus entity to mark.
            Game.focusEntity!.isUnlock = true;
        }
    }

    private static void AddLight(RectNode root)
    {
        // The beams turn about the middle of this rectangle, 135 above the middle of the lantern's
        // picture. Move both together, or the light leaves the lamp.
        root.AddRect("Beams", 100f, 100f).At(Corner.Center, 0f, 400f).Add(new LampBeams());
        Kit.Icon(root, "Camp@lantern_5", 620f, 775f).Place().At(Corner.Center, 0f, 265f);
        foreach (var (picture, x, y, size) in (ReadOnlySpan<(string, float, float, float)>)
            [("Camp@bat_1", 330f, 480f, 210f), ("Parts@drone_hero", -340f, 440f, 260f), ("Camp@sky_lantern", -210f, 690f, 90f), ("Camp@sky_lantern", 420f, 700f, 70f)])
        {
            Kit.Icon(root, picture, size).Place().At(Corner.Center, x, y).Add(new Bobbing(.06f * size));
        }
    }

    private static void AddNumbers(RectNode place)
    {
        var crew = Game.GetGroup(GameMatcher.Harvester.NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed)).Count;
        (string Picture, int Count, string Name)[] numbers =
        [
            ("Camp@tree_5", Player.unlockedLands.indices.Count, "lands freed"),
            ("Parts@drone_hero", Player.metrics.data.completedLevelCount, "outposts won"),
            ("Camp@minion_2", crew, "in the crew"),
            ("Camp@chest_gilded", Player.discoveryBook.discoveredObjects.Count, "things found"),
        ];
        for (var i = 0; i < numbers.Length; i++)
        {
            var (picture, count, name) = numbers[i];
            // Four panels of 238 at steps of 254 leave gaps of 16 and end at 3 * 254 + 238 = 1000,
            // the whole Width. A fifth needs other sizes.
            var panel = Kit.Panel(place, 238f, 190f).At(Corner.Left, i * 254f);
            Kit.Icon(panel, picture, 110f).Place().At(Corner.Top, Corner.Center, 0f, -10f);
            var text = Kit.Label(panel, "0", Theme.Type.Title, 220f, 70f);
            text.Place().At(Corner.Bottom, 0f, 48f);
            Kit.Label(panel, name, Theme.Type.Small with { Color = Theme.White }, 230f, 44f).Place().At(Corner.Bottom, 0f, 12f);
            // Each number starts .2 seconds after the one before it: the first at 1.2, the last at
            // 1.8, done at 3.2. These delays run from the building of the page, those of the fade
            // from Showed. The rounding keeps fractions out of the text while it counts.
            Stage.Current.Tweens.Value(text, 0f, count, CountTime, shown => text.Text = $"{MathF.Round(shown)}").Delay(Feast.Wait + (.2f * i)).InRealTime();
        }
    }

    /// <summary>The greatest things that are not in the book yet, as shadows.</summary>
    private static void AddWishes(RectNode root)
    {
        var unseen = UnseenPanel.FindUnseen();
        var panel = Kit.Panel(root, Width, 150f).At(Corner.Center, 0f, -670f);
        var text = unseen.Count == 0 ? "You have seen it all. Even Gerald has not." : $"Still in the dark:\n{unseen.Count} {(unseen.Count == 1 ? "thing" : "things")} to make";
        Kit.Label(panel, text, Theme.Type.CardName, unseen.Count == 0 ? 940f : 440f, 130f, wraps: true).Place().At(unseen.Count == 0 ? Corner.Center : Corner.Left, 20f);
        for (var i = 0; i < Math.Min(unseen.Count, MostUnseen); i++)
        {
            var well = Kit.Ground(panel, new DiscPart(Theme.Blue, 5f, 6f), 118f, 118f, isHitTarget: false).At(Corner.Right, -20f - (130f * i));
            var picture = Kit.Picture(well, "gift", 92f);
            picture.Fit = ImageFit.Snug;
            // Read from the end of the list, so the last one found stands at the far right and the
            // others follow to its left. This relies on FindUnseen putting the greatest last.
            picture.Sprite = ObjectPreview.PictureOf(unseen[^(i + 1)]);
            picture.Material = Material.Silhouette;
        }
    }

    /// <summary>The page rises like a morning, once the merge has been seen, and has music of its own.</summary>
    private sealed class Feast(OpacityGroup page) : SceneComponent, ITutorialStep
    {
        public const float Wait = 1.2f;

        public void Showed(string stepId)
        {
            // The fade waits .6 seconds and takes 1.2, so the page is fully there 1.8 seconds
            // after this call.
            Stage.Tweens.Value(page, 0f, 1f, Wait, alpha => page.Alpha = alpha).Delay(Wait / 2f).InRealTime();
            AppServices.Audio.PlayEffect("new_area_unlocked");
            AppServices.Audio.PlayMusic(Constants.Audio.Clip.LIGHTHOUSE, Constants.Audio.Clip.CAMP_BACKGROUND_VOLUME);
        }

        public void Destroyed() => AppServices.Audio.PlayMusic(Constants.Audio.Clip.CAMP_BACKGROUND, Constants.Audio.Clip.CAMP_BACKGROUND_VOLUME);
    }
}
