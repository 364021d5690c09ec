/*
 * Shows the result of a level, with one face for a win and one for a loss. Build makes both faces
 * once; OnPropertiesSet turns on the right one, clears what an earlier result left behind, and
 * sets the chest or the advice. The loot waits for OnAfterAppear, when the rewards are read from
 * the game context. Once the popup has gone, OnAfterDisappear takes the LevelCompleted component
 * off the session, so closing the popup has an effect on the game as well.
 */
using System.Globalization;
using System.Numerics;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>How a level has ended, and what Moth brings home. When it has gone, so has the level.</summary>
public sealed class LevelCompletedPopup() : GamePopup<LevelCompletedPopupProperties>(Id)
{
    public const string Id = "level_completed_popup";

    private const float StageWidth = 748f;

    /// <summary>Heights above the middle of the screen. The number hangs below its title.</summary>
    private const float WonTitle = 810f;
    private const float LostTitle = 696f;

    /// <summary>What decided the level is worth seeing, before anything covers it.</summary>
    private const float Delay = .7f;

    /// <summary>Where finds stand round the chest.</summary>
    private static readonly Vector2[] findPlaces = [new(-250f, -20f), new(250f, -20f), new(-190f, -128f), new(190f, -128f)];

    /// <summary>
    /// Filled once by BuildWon, in the order of findPlaces, and used again for each result.
    /// </summary>
    private readonly List<Image> finds = [];
    private RectNode winContainer = null!;
    private RectNode loseContainer = null!;
    private RectNode levelCountRing = null!;
    private Label levelCountText = null!;
    private Image chest = null!;
    private LootList loot = null!;
    private Label why = null!;
    private Label help = null!;

    /// <summary>It has a night of its own, which falls later.</summary>
    public override bool IsDarkenBackground => false;

    /// <summary>
    /// Read afresh at each use, as the rewards may arrive while the popup is opening; null as long
    /// as there is no rewards entity.
    /// </summary>
    private static CampRewardsComponent? Rewards => Contexts.sharedInstance.game.campRewardsEntity?.campRewards;

    public static void Open(LevelCompletedPopupProperties result) => UIManager.Instance?.ShowPopup(Id, result);

    protected override void Build()
    {
        var night = Node.AddRect("Night").Fill();
        // Covers the whole screen and takes hits, so a press beside the buttons doesn't reach what
        // lies behind.
        night.Add(new Shape(new DarkGroundPart()) { IsHitTarget = true });
        night.Add<OpacityGroup>();
        night.Add(new FadeTransition { inDelay = Delay, inDuration = Theme.Time.DarkGround, outDuration = Theme.Time.DarkGround });
        // Holds both faces, and also the level number and the close button, which they share and
        // which stay active whichever face is shown.
        var content = Node.AddRect("Content").Fill();
        winContainer = content.AddRect("Won").Fill();
        loseContainer = content.AddRect("Lost").Fill();
        BuildWon(winContainer);
        BuildLost(loseContainer);
        (levelCountRing, levelCountText) = Kit.RingNumber(content);
        // The same delay as the night, so the ground and the content both wait .7.
        Kit.AddPopupTransitions(content, Delay);
        var close = Kit.CloseButton(content);
        close.Place().At(Corner.Top, Corner.Center, 476f, -122f);
        close.Clicked += ReportAndClose;
    }

    protected override void OnPropertiesSet()
    {
        var isWin = Properties!.isWin;
        (winContainer.Active, loseContainer.Active) = (isWin, !isWin);
        levelCountText.Text = Properties.levelCount.ToString(CultureInfo.InvariantCulture);
        // The two titles stand at different heights, so the number moves with them: 810 - 90 = 720
        // after a win, 696 - 90 = 606 after a loss.
        levelCountRing.At(Corner.Center, 0f, (isWin ? WonTitle : LostTitle) - 90f);
        // ShowLoot only adds lines and sets as many pictures as there are finds. Without clearing
        // both here, the last result would show through, even after a win that brought nothing.
        loot.Clear();
        finds.ForEach(static find => find.Sprite = null);
        if (isWin)
        {
            // The level is paid only after this was opened.
            var reward = Contexts.sharedInstance.game.levelSessionEntity?.levelSession.data.rewardId ?? Rewards?.reward;
            // The session's own reward id goes first, and the rewards entity steps in when there
            // is none. Without an id the picture is emptied, so that no chest from an earlier win
            // remains.
            chest.Sprite = string.IsNullOrEmpty(reward) ? null : ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(reward));
        }
        else
        {
            ShowLoss();
        }
    }

    /// <summary>Only by now has everything been counted that still lay in the level.</summary>
    protected override void OnAfterAppear()
    {
        AppServices.Audio.PlayEffect(Properties!.isWin ? Constants.Audio.Clip.LEVEL_WON : Constants.Audio.Clip.LEVEL_LOST);
        // A win without a rewards entity is valid too; its loot list just stays empty.
        if (Properties.isWin && Rewards is { } rewards)
        {
            ShowLoot(rewards);
        }
    }

    protected override void OnAfterDisappear()
    {
        // The component is removed only from a session that has it, so the popup can also be
        // closed when no level is running.
        if (Contexts.sharedInstance.game.levelSessionEntity is { hasLevelCompleted: true } session)
        {
            session.RemoveLevelCompleted();
        }
    }

    /// <summary>
    /// The stage is .42 * 748 = 314.16 high. The place set here is a default, and both faces move
    /// the stage to their own.
    /// </summary>
    private static RectNode AddStage(RectNode parent) =>
        Kit.Ground(parent, new StagePart(), StageWidth, .42f * StageWidth, isHitTarget: false, "Stage").At(Corner.Center, 0f, -170f);

    /// <summary>Things stand on the stage: the place is that of their feet, from its middle.</summary>
    private static Image AddThing(RectNode stage, string picture, float size, float x, float y)
    {
        var thing = Kit.Icon(stage, picture, size);
        thing.Fit = ImageFit.Standing;
        thing.Place().At(Corner.Center, Corner.Bottom, x, y);
        return thing;
    }

    private void BuildWon(RectNode place)
    {
        Kit.Rays(place, 2600f, strength: .6f).At(Corner.Center, 0f, 330f);
        var stage = AddStage(place).At(Corner.Center, 0f, 0f);
        chest = AddThing(stage, "Camp@chest", 310f, 0f, -70f);
        // The gift picture is just a start: OnPropertiesSet empties all four before a result is
        // shown, and ShowLoot fills those it needs.
        finds.AddRange(findPlaces.Select(at => AddThing(stage, "gift", 150f, at.X, at.Y)));

        Kit.Icon(place, "Parts@drone_hero", 560f, 460f).Place().At(Corner.Center, 0f, 440f).Add(new Bobbing(14f));
        // Each star's x differs from the others', and also goes to Twinkle, so each one gets a
        // value of its own.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-330f, 540f, 70f), (340f, 590f, 90f), (-320f, 290f, 44f), (325f, 290f, 50f)])
        {
            Kit.Ground(place, new StarPart(), size, size, isHitTarget: false).At(Corner.Center, x, y).Add(new Twinkle(x));
        }

        Kit.Ribbon(place, Theme.GoldRibbon, "Outpost").Place().At(Corner.Center, 0f, WonTitle);
        Kit.Label(place, "CLEARED!", Theme.Type.Result, 1000f, 200f).Place().At(Corner.Center, 0f, -290f);
        // Stays empty until OnAfterAppear calls ShowLoot.
        loot = place.AddRect("Loot", 1000f, 320f).At(Corner.Center, 0f, -570f).Add(new LootList());
        place.AddRect("Confetti").Fill().Add(new Confetti());
        Kit.Button(place, Theme.Gold, "COOL", 500f, 176f, ReportAndClose).Place().At(Corner.Center, 0f, -860f);
    }

    /// <summary>
    /// Lays out the loss with empty words; ShowLoss writes them for each result.
    /// </summary>
    private void BuildLost(RectNode place)
    {
        Kit.Ground(place, GlowPart.Cool, 1500f, 1500f, isHitTarget: false).At(Corner.Center, 0f, 180f);
        var stage = AddStage(place).At(Corner.Center, 0f, 60f);
        AddThing(stage, "Camp@moss", 170f, -262f, -20f);
        var drone = Kit.Icon(stage, "Parts@drone_hero_lost", 560f, 460f).Place().At(Corner.Center, 20f, 110f);
        drone.Rotation = 14f;
        Kit.Ribbon(place, Theme.GreyRibbon, "Outpost").Place().At(Corner.Center, 0f, LostTitle);
        Kit.Label(place, "NOT YET!", Theme.Type.Result, 1000f, 200f).Place().At(Corner.Center, 0f, -240f);
        var words = Kit.Panel(place, 900f, 210f).At(Corner.Center, 0f, -470f);
        why = Kit.Label(words, "", Theme.Type.CardName, 840f, 60f);
        why.Place().At(Corner.Top, 0f, -22f);
        // The lines just fit the panel of 210: 22 above, 60 for the reason, 110 for the wrapped
        // help and 16 below make 208.
        help = Kit.Label(words, "", Theme.Type.Body with { Color = Theme.White }, 840f, 110f, wraps: true);
        help.Place().At(Corner.Bottom, 0f, 16f);
        Kit.Button(place, Theme.Gold, "OK", 500f, 176f, ReportAndClose).Place().At(Corner.Center, 0f, -730f);
    }

    private void ShowLoot(CampRewardsComponent rewards)
    {
        // The chest and its finds are independent: without a reward id, the finds are still
        // listed.
        if (rewards.reward is { } reward)
        {
            // Finds come home inside, and are seen again only when it is opened.
            var isFull = rewards.dropItems.Count > 0;
            // With finds, the chest has a count of 0 and the words that lead over to them. Without
            // finds it counts as 1 and has no such words.
            loot.Add(reward, isFull ? 0 : 1, isFull ? ", and in it:" : "");
        }

        // The list names all finds, but there are pictures for just the first four: six finds give
        // six lines and four pictures.
        foreach (var (index, (id, count)) in rewards.dropItems.Index())
        {
            loot.Add(id, count);
            if (index < finds.Count)
            {
                finds[index].Sprite = ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(id));
            }
        }
    }

    private void ShowLoss()
    {
        // The advice depends on both the quest that ended the level and the number of levels
        // played. The quest is null when Moth was lost, so LossAdvice has to take that case too.
        var played = Contexts.sharedInstance.player.PlayerData().metrics.data.playedLevelCount;
        (why.Text, help.Text) = LossAdvice.Get(Properties!.decidedBy, played);
    }
}

/// <summary>The result that "level_completed_popup" shows.</summary>
public sealed class LevelCompletedPopupProperties : PopupProperties
{
    /// <summary>
    /// Shown as it is in the ring, with the same digits in every language.
    /// </summary>
    public int levelCount;
    public bool isWin;

    /// <summary>That of the goal. The picture says it already.</summary>
    public string description = "";

    /// <summary>The quest that ended the level; none when Moth was lost.</summary>
    public string? decidedBy;
}
