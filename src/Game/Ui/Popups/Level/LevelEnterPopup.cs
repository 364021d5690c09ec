using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Says what the next outpost asks for, and sends Moth there for energy.</summary>
public sealed class LevelEnterPopup() : GamePopup(Id), IAnyCurrencyListener
{
    public const string Id = "level_enter_popup";

    private Label levelCount = null!;
    private Image goal = null!;
    private Label descriptionText = null!;
    private GenericButton playButton = null!;

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    public void OnAnyCurrency(PlayerEntity entity, Dictionary<string, double> dict, Dictionary<string, double> limits) => UpdateContext();

    protected override void Build()
    {
        var window = Kit.Window(Node, 860f, "Outpost", ReportAndClose);
        levelCount = Kit.Label(window.Node, "", Theme.Type.Result, 700f, 180f);
        Kit.Icon(window.Node, "Parts@drone_hero", 420f, 380f);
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

    private void UpdateContext()
    {
        var objective = GameServices.Level.GetCurrentLevel().objective;
        goal.Sprite = Pictures.Get("Icons@" + LevelGoals.IconOf(objective));
        descriptionText.Text = ConfigManager.GetConfigEntity(objective)?.info.description ?? "";
        var cost = GeneralVariablesConfig.Instance.levelEnergyCost;
        playButton.Button.Interactable = GameServices.Wallet.CanAfford(Constants.Currencies.ENERGY, cost);
        levelCount.Text = $"{Contexts.sharedInstance.player.playerDataEntity!.metrics.data.completedLevelCount + 1}";
        playButton.Text.Text = $"PLAY <size=70>{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.ENERGY)}{cost}";
    }

    private void OnPlayButtonClicked()
    {
        Contexts.sharedInstance.game.ChangeStateWithTransition(GameState.Level, TransitionGameStateSystem.TRANSITION_TIME);
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.LEVEL_STARTING);
        Close();
    }
}
