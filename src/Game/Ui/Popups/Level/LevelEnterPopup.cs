/*
 * Presents the level the player is about to enter and starts it. Build creates the widgets once
 * with empty texts and stand-by pictures. Each time the popup appears, OnBeforeAppear fills them
 * in two parts: UpdateContext writes what can change while it is open (goal, level number, cost,
 * whether the button can be pressed), and ShowPlace writes what belongs to the level (name, view,
 * reward, guards). Listening to the player entity then lets currency changes run the first part
 * again, without rebuilding the second. The play button begins the transition to the level state
 * and closes the popup.
 */
using System.Globalization;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Says what the next outpost asks for and what it brings, and sends Moth there for energy.</summary>
public sealed class LevelEnterPopup() : GamePopup(Id), IAnyCurrencyListener
{
    public const string Id = "level_enter_popup";

    private const float ViewWidth = 748f;

    /// <summary>
    /// Holds the nodes that AddGuard made for the level on show, so that ShowPlace can remove them
    /// before it fills the row anew.
    /// </summary>
    private readonly List<SceneNode> guards = [];
    private Label levelCount = null!;
    private Label place = null!;
    private Shape view = null!;
    private RectNode guardRow = null!;
    private Image chest = null!;
    private Image goal = null!;
    private Label descriptionText = null!;
    private Image reward = null!;
    private Label rewardText = null!;
    private GenericButton playButton = null!;

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    /// <summary>
    /// The amounts passed in are ignored: UpdateContext asks the wallet itself, so that opening and
    /// a later change follow the same path.
    /// </summary>
    public void OnAnyCurrency(PlayerEntity entity, Dictionary<string, double> dict, Dictionary<string, double> limits) => UpdateContext();

    protected override void Build()
    {
        var window = Kit.Window(Node, 860f, "Outpost", ReportAndClose);
        place = Kit.Label(window.Node, "", Theme.Type.Title, ViewWidth, 70f);
        (var ring, levelCount) = Kit.RingNumber(AddView(window.Node));
        ring.At(Corner.TopLeft, Corner.Center, 26f, -26f);
        (goal, descriptionText) = AddLine(window.Node);
        (reward, rewardText) = AddLine(window.Node);
        playButton = AddButton(window.Node, Theme.Gold, "", 460f, 176f, "play", OnPlayButtonClicked);
    }

    protected override void OnBeforeAppear()
    {
        UpdateContext();
        ShowPlace(GameServices.Level.GetCurrentLevel());
        Listen(Contexts.sharedInstance.player.PlayerData());
    }

    /// <summary>
    /// The "kill" picture only fills the place until the real sprite is set: by UpdateContext for
    /// the goal, by ShowPlace for the reward.
    /// </summary>
    private static (Image Picture, Label Text) AddLine(RectNode window)
    {
        var well = Kit.Well(window, 720f, 124f);
        var picture = Kit.Picture(well, "kill", 92f);
        picture.Place().At(Corner.Left, 26f);
        var text = Kit.Label(well, "", Theme.Type.Body with { Color = Theme.White }, 560f, 120f, Corner.Left, wraps: true);
        text.Place().At(Corner.Right, -16f);
        return (picture, text);
    }

    private static Image Stand(RectNode parent, string picture, float size, float x, float y)
    {
        var thing = Kit.Icon(parent, picture, size);
        thing.Fit = ImageFit.Standing;
        thing.Place().At(Corner.Bottom, x, y);
        return thing;
    }

    /// <summary>The place itself, or the night where nobody knows it yet, with the chest, those who guard it, and Moth on the way.</summary>
    private RectNode AddView(RectNode window)
    {
        var inside = Kit.PictureWindow(window, ViewWidth, 560f);
        view = inside.AddRect("Place").Fill().Add(new Shape());
        Kit.Ground(inside, GlowPart.Warm, 520f, 420f, isHitTarget: false).At(Corner.Center, 150f, 40f);
        chest = Stand(inside, "Camp@chest", 230f, 150f, 210f);
        Kit.Icon(inside, "Parts@drone_hero", 330f, 270f).Place().At(Corner.TopLeft, 40f, -24f).Add(new Bobbing(10f));
        guardRow = inside.AddRect("Guards", ViewWidth, 200f).At(Corner.Bottom, 0f, 8f);
        guardRow.Add(new HorizontalLayout { Spacing = Theme.Space.Medium, Alignment = Corner.Bottom });
        // Returns the parent of the inner rectangle, so that Build hangs the ring with the level
        // number on the surround and not among the things in the view.
        return (RectNode)inside.Parent!;
    }

    private void ShowPlace(LevelService.LevelData level)
    {
        // A level without a config, or with one that has no info, gives an empty name. The next
        // line then switches the label off.
        place.Text = ConfigManager.GetConfigEntity(level.levelId) is { hasInfo: true } config ? config.info.name : "";
        place.Node.Active = place.Text.Length > 0;
        // Where GetView has no grid, the part is set to null, which also removes the view of a
        // level shown before.
        view.Part = GameServices.Level.GetView(level) is { } grid ? new PlacePart(grid) : null;
        var won = ConfigManager.GetConfigEntity(level.reward);
        chest.Sprite = reward.Sprite = ObjectPreview.PictureOf(won);
        rewardText.Text = $"You win: {won?.info.name}" + (GameServices.Tutorial.IsTutorialLevelPlayed() ? "\nand all that the guards drop" : "");
        // The nodes must be destroyed before the list is cleared, since it holds the references to
        // them. Without this step a second showing would add its guards beside the earlier ones.
        guards.ForEach(static guard => guard.Destroy());
        guards.Clear();
        foreach (var (id, least, isExact) in GameServices.Level.GetGuards(level))
        {
            // A least number of 0 stands for an unknown count. So 0 gives "?", an exact 3 gives
            // "×3", and an inexact 3 gives "3+".
            AddGuard(id, least == 0 ? "?" : isExact ? $"×{least}" : $"{least}+");
        }
    }

    private void AddGuard(string id, string count)
    {
        var guard = guardRow.AddRect(id, 160f, 200f);
        guards.Add(guard);
        // The portrait's name is derived from the prefab's: "guard_" is replaced by
        // "Parts@portrait_" and the rest is kept. An enemy's prefab must therefore be set, and a
        // portrait must exist under the same ending.
        var kind = ConfigManager.Of(id).enemyConfig.prefab!.Replace("guard_", "Parts@portrait_", StringComparison.Ordinal);
        Stand(guard, kind, 160f, 0f, 34f);
        var pill = Kit.Ground(guard, new PillPart(), 104f, 50f, isHitTarget: false).At(Corner.Bottom);
        Kit.Label(pill, count, Theme.Type.Amount, 104f, 50f);
    }

    private void UpdateContext()
    {
        var objective = GameServices.Level.GetCurrentLevel().objective;
        goal.Sprite = Pictures.Get("Icons@" + LevelGoals.IconOf(objective));
        descriptionText.Text = ConfigManager.GetConfigEntity(objective)?.info.description ?? "";
        var cost = GeneralVariablesConfig.Instance.levelEnergyCost;
        playButton.Button.Interactable = GameServices.Wallet.CanAfford(Constants.Currencies.ENERGY, cost);
        // Counts the level ahead, not those done: with 4 completed levels the ring shows 5.
        levelCount.Text = (Contexts.sharedInstance.player.PlayerData().metrics.data.completedLevelCount + 1).ToString(CultureInfo.InvariantCulture);
        playButton.Text.Text = $"PLAY <size=70>{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.ENERGY)}{cost}";
    }

    /// <summary>
    /// Makes no check of its own, but relies on UpdateContext having set Interactable by the energy
    /// at hand. It takes no energy from the wallet either.
    /// </summary>
    private void OnPlayButtonClicked()
    {
        Contexts.sharedInstance.game.ChangeStateWithTransition(GameState.Level, TransitionGameStateSystem.TRANSITION_TIME);
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.LEVEL_STARTING);
        Close();
    }
}
