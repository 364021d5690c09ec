using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Says what the next outpost asks for, and sends Moth there for energy.</summary>
public sealed class LevelEnterPopup() : GamePopup(Id), IAnyCurrencyListener
{
    public const string Id = "level_enter_popup";

    private Ribbon title = null!;
    private Image goal = null!;
    private Label descriptionText = null!;
    private GenericButton playButton = null!;

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    public void OnAnyCurrency(PlayerEntity entity, Dictionary<string, double> dict, Dictionary<string, double> limits) => UpdateContext();

    protected override void Build()
    {
        var window = Kit.Window(Node, 860f, "Outpost", ReportAndClose);
        title = window.Ribbon;
        AddPicture(Kit.PictureWindow(window.Node, 748f, 588f));
        var well = Kit.Well(window.Node, 720f, 150f);
        goal = Kit.Icon(well, "kill", 112f);
        goal.Place().At(Corner.Left, 22f);
        descriptionText = Kit.Label(well, "", Theme.Type.Body with { Color = Theme.White }, 540f, 140f, Corner.Left, wraps: true);
        descriptionText.Place().At(Corner.Right, -24f);
        playButton = AddButton(window.Node, Theme.Gold, "", 460f, 176f, "play", OnPlayButtonClicked);
    }

    protected override void OnBeforeAppear()
    {
        UpdateContext();
        Listen(Contexts.sharedInstance.player.playerDataEntity!);
    }

    /// <summary>What waits there: a chest between two guards, and Moth over it.</summary>
    private static void AddPicture(RectNode view)
    {
        Kit.Ground(view, GlowPart.Warm, 420f, 300f, isHitTarget: false).At(Corner.Bottom, 0f, -20f);
        Stand(view, "Camp@chest_iron", 210f, 0f, 62f);
        Stand(view, "Parts@portrait_standard", 220f, -236f, 40f);
        Stand(view, "Parts@portrait_shield", 220f, 236f, 40f);
        Kit.Icon(view, "Parts@drone_hero", 390f, 320f).Place().At(Corner.Top, 0f, -16f).Add(new Bobbing(10f));
    }

    private static void Stand(RectNode view, string picture, float size, float x, float y)
    {
        var thing = Kit.Icon(view, picture, size);
        thing.Fit = ImageFit.Standing;
        thing.Place().At(Corner.Bottom, x, y);
    }

    private void UpdateContext()
    {
        var objective = GameServices.Level.GetCurrentLevel().objective;
        goal.Sprite = Pictures.Get("Icons@" + LevelGoals.IconOf(objective));
        descriptionText.Text = ConfigManager.GetConfigEntity(objective)?.info.description ?? "";
        var cost = GeneralVariablesConfig.Instance.levelEnergyCost;
        playButton.Button.Interactable = GameServices.Wallet.CanAfford(Constants.Currencies.ENERGY, cost);
        title.Title = $"Outpost {Contexts.sharedInstance.player.playerDataEntity!.metrics.data.completedLevelCount + 1}";
        playButton.Text.Text = $"PLAY <size=70>{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.ENERGY)}{cost}";
    }

    private void OnPlayButtonClicked()
    {
        Contexts.sharedInstance.game.ChangeStateWithTransition(GameState.Level, TransitionGameStateSystem.TRANSITION_TIME);
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.LEVEL_STARTING);
        Close();
    }
}
