using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Sends the drone to the next outpost, for energy.</summary>
public sealed class LevelEnterPopup() : GamePopup(Id)
{
    public const string Id = "level_enter_popup";

    private Label levelCount = null!;
    private GenericButton playButton = null!;

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    protected override void Build()
    {
        var window = Kit.Window(Node, 860f, "Outpost", Close);
        levelCount = Kit.Label(window.Node, "", Theme.Type.Result, 700f, 180f);
        Kit.Icon(window.Node, "Parts@drone_hero", 420f, 380f);
        Kit.Text(window.Node, "Moth goes alone for now. It comes back with a chest and no explanation.", Theme.Type.Body, 700f);
        playButton = AddButton(window.Node, Theme.Gold, "", 460f, 176f, "play", OnPlayButtonClicked);
    }

    protected override void OnBeforeAppear()
    {
        var energy = Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.ENERGY);
        levelCount.Text = $"{Contexts.sharedInstance.player.playerDataEntity!.metrics.data.completedLevelCount + 1}";
        playButton.Text.Text = $"PLAY <size=70>{energy}{GeneralVariablesConfig.Instance.levelEnergyCost}";
    }

    private void OnPlayButtonClicked()
    {
        PlayWithoutLevels.Play();
        Close();
    }
}
