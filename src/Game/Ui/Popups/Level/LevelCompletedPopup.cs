using System.Globalization;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>How a level has ended, and what Moth brings home. When it has gone, so has the level.</summary>
public sealed class LevelCompletedPopup() : GamePopup<LevelCompletedPopupProperties>(Id)
{
    public const string Id = "level_completed_popup";

    private const float StageWidth = 748f;
    private const float FindDelay = .14f;

    /// <summary>What decided the level is worth seeing.</summary>
    private const float OpenDelay = .7f;

    private readonly List<SceneNode> finds = [];
    private RectNode winContainer = null!;
    private RectNode loseContainer = null!;
    private Ribbon wonCount = null!;
    private Ribbon lostCount = null!;
    private Image chest = null!;
    private RectNode findRow = null!;

    private static CampRewardsComponent? Rewards => Contexts.sharedInstance.game.campRewardsEntity?.campRewards;

    public static void Open(LevelCompletedPopupProperties result) =>
        Stage.Current.Tweens.Call(OpenDelay, () => UIManager.Instance?.ShowPopup(Id, result)).InRealTime();

    public override PopupProperties CreateExample()
    {
        Contexts.sharedInstance.game.ReplaceCampRewards("chest_iron", new() { ["tree_1"] = 4, ["fruit_1"] = 3, ["coin"] = 1 });
        return new LevelCompletedPopupProperties { levelCount = 7, isWin = true };
    }

    protected override void Build()
    {
        winContainer = Node.AddRect("Won").Fill();
        loseContainer = Node.AddRect("Lost").Fill();
        BuildWon(winContainer);
        BuildLost(loseContainer);
        Kit.AddPopupTransitions((RectNode)Node);
        var close = Kit.CloseButton((RectNode)Node);
        close.Place().At(Corner.Top, Corner.Center, 476f, -122f);
        close.Clicked += ReportAndClose;
    }

    protected override void OnPropertiesSet()
    {
        var isWin = Properties!.isWin;
        (winContainer.Active, loseContainer.Active) = (isWin, !isWin);
        wonCount.Title = lostCount.Title = "Outpost " + Properties.levelCount.ToString(CultureInfo.InvariantCulture);
        finds.ForEach(static find => find.Destroy());
        finds.Clear();
        if (Rewards is { reward: { } reward })
        {
            chest.Sprite = ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(reward)!);
        }
    }

    /// <summary>Only by now has everything been counted that still lay in the level.</summary>
    protected override void OnAfterAppear()
    {
        AppServices.Audio.PlayEffect(Properties!.isWin ? Constants.Audio.Clip.LEVEL_WON : Constants.Audio.Clip.LEVEL_LOST);
        if (Properties.isWin && Rewards is { } rewards)
        {
            foreach (var (id, count) in rewards.dropItems)
            {
                AddFind(id, count);
            }
        }
    }

    protected override void OnAfterDisappear()
    {
        if (Contexts.sharedInstance.game.levelSessionEntity is { hasLevelCompleted: true } session)
        {
            session.RemoveLevelCompleted();
        }
    }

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
        Kit.Rays(place, 2600f, strength: .6f).At(Corner.Center, 0f, 190f);
        var stage = AddStage(place);
        AddThing(stage, "Camp@minion_1", 230f, -262f, -30f);
        AddThing(stage, "Camp@minion_3", 260f, 262f, -30f);
        chest = AddThing(stage, "Camp@chest", 300f, 0f, -70f);
        AddThing(stage, "Camp@coin_pile", 170f, -140f, -124f);
        AddThing(stage, "Camp@gem_cluster", 170f, 150f, -124f);
        Kit.Icon(place, "Parts@drone_hero", 560f, 460f).Place().At(Corner.Center, 0f, 300f).Add(new Bobbing(14f));
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-330f, 400f, 70f), (340f, 450f, 90f), (-320f, 150f, 44f), (325f, 150f, 50f)])
        {
            Kit.Ground(place, new StarPart(), size, size, isHitTarget: false).At(Corner.Center, x, y).Add(new Twinkle(x));
        }

        wonCount = Kit.Ribbon(place, Theme.GoldRibbon, "");
        wonCount.Place().At(Corner.Center, 0f, 696f);
        Kit.Label(place, "CLEARED!", Theme.Type.Result, 1000f, 200f).Place().At(Corner.Center, 0f, -470f);
        findRow = place.AddRect("Finds", 1000f, 100f).At(Corner.Center, 0f, -622f);
        findRow.Add(new HorizontalLayout { Spacing = Theme.Space.Medium, Alignment = Corner.Center });
        place.AddRect("Confetti").Fill().Add(new Confetti());
        Kit.Button(place, Theme.Gold, "COOL", 500f, 176f, ReportAndClose).Place().At(Corner.Center, 0f, -790f);
    }

    private void BuildLost(RectNode place)
    {
        Kit.Ground(place, GlowPart.Cool, 1500f, 1500f, isHitTarget: false).At(Corner.Center, 0f, 40f);
        var stage = AddStage(place);
        AddThing(stage, "Camp@moss", 170f, -262f, -20f);
        var drone = Kit.Icon(stage, "Parts@drone_hero_lost", 560f, 460f).Place().At(Corner.Center, 20f, 110f);
        drone.Rotation = 14f;
        lostCount = Kit.Ribbon(place, Theme.GreyRibbon, "");
        lostCount.Place().At(Corner.Center, 0f, 696f);
        Kit.Label(place, "NOT YET!", Theme.Type.Result, 1000f, 200f).Place().At(Corner.Center, 0f, -470f);
        Kit.Button(place, Theme.Blue, "OK", 500f, 176f, ReportAndClose).Place().At(Corner.Center, 0f, -730f);
    }

    private void AddFind(string id, int count)
    {
        if (ConfigManager.GetConfigEntity(id) is not { } config)
        {
            return;
        }

        var pill = Kit.Panel(findRow, 206f, 96f, 48f);
        finds.Add(pill);
        var picture = Kit.Picture(pill, "gift", 84f);
        picture.Sprite = ObjectPreview.PictureOf(config);
        picture.Place().At(Corner.Left, 18f);
        Kit.Label(pill, $"×{count}", Theme.Type.Amount with { Size = 50f }, 90f, 96f).Place().At(Corner.Right, -16f);
        pill.Scale = Vector2.Zero;
        Stage.Tweens.Scale(pill, Vector2.One, .3f).Ease(Easing.Functions.BackEaseOut).Delay(FindDelay * finds.Count).InRealTime();
    }
}

/// <summary>The result that "level_completed_popup" shows.</summary>
public sealed class LevelCompletedPopupProperties : PopupProperties
{
    public int levelCount;
    public bool isWin;

    /// <summary>That of the goal. The picture says it already.</summary>
    public string description = "";
}
