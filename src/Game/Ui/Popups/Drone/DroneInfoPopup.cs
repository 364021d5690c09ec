/*
 * Shows one drone upgrade with its present and next value, and lets the player buy the next level.
 * Open passes the upgrade's id; OnPropertiesSet looks up its config and fills the nodes that Build
 * made. The upgrade button adds a command for the same id and closes at once, without waiting for
 * the outcome.
 */
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Says what an ability of the drone is good for, and improves it.</summary>
public sealed class DroneInfoPopup() : GamePopup<DroneInfoPopupProperties>(Id)
{
    public const string Id = "drone_info_popup";

    private PopupFrame window = null!;
    private Image image = null!;
    private TeachingAnimation video = null!;
    private Label description = null!;
    private Label gain = null!;
    private GenericButton upgradeButton = null!;

    /// <summary>
    /// Takes the id of the config entity, not the stat type; the type is found through that entity.
    /// </summary>
    public static void Open(string upgrade) => UIManager.Instance?.ShowPopup(Id, new DroneInfoPopupProperties { id = upgrade });

    protected override void Build()
    {
        window = Kit.Window(Node, 860f, "", Close);
        var light = Kit.Ground(window.Node, GlowPart.White, 420f, 320f, isHitTarget: false);
        image = Kit.Icon(light, "shield", 260f);
        video = TeachingAnimation.Create(window.Node, 700f);
        description = Kit.Text(window.Node, "", Theme.Type.Body, 700f);
        gain = Kit.Text(window.Node, "", Theme.Type.Amount with { Color = Theme.Number }, 700f);
        upgradeButton = AddButton(window.Node, Theme.Gold, "", 400f, 160f, "upgrade", OnUpgradeButtonClicked);
        upgradeButton.Node.Add(new TutorialPlace("drone_part"));
    }

    protected override void OnPropertiesSet()
    {
        // Without a config entity there is nothing to fill in, and the nodes keep what they last
        // showed.
        if (ConfigManager.GetConfigEntity(Properties?.id) is not { } config)
        {
            return;
        }

        // An upgrade without info keeps just its values and price: these nodes would have nothing
        // to show.
        window.Ribbon.Node.Active = description.Node.Active = image.Node.Active = config.hasInfo;
        // Called in both cases, so that the video always follows the upgrade just set.
        video.Play(config.hasInfo ? config.info.video : null);
        if (config.hasInfo)
        {
            window.Ribbon.Title = config.info.name;
            description.Text = config.info.description ?? "";
            image.Sprite = ObjectPreview.PictureOf(config);
        }

        var type = config.droneUpgradeConfig.type;
        var level = Contexts.sharedInstance.player.PlayerData().droneStats.Stats[type].Level;
        // At level 3 this compares the values of levels 3 and 4. The price below is likewise that
        // of the level to be reached.
        gain.Text = $"Now {Show(type, level)}, then {Show(type, level + 1)}";
        upgradeButton.Text.Text =
            $"{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.UPGRADE_POINT)}{DroneStatHelper.GetUpgradeCost(type, level + 1)}";
    }

    /// <summary>
    /// Waits until the popup has gone, so the video doesn't stop while it can still be seen.
    /// </summary>
    protected override void OnAfterDisappear() => video.Play(null);

    /// <summary>A chance in percent, everything else as it is.</summary>
    private static string Show(string type, int level)
    {
        // A dodge value of .25 becomes "25 %", while 1.5 of another stat stays "1.5"; a decimal of
        // zero is dropped.
        var value = DroneStatHelper.GetStatValueWithLevel(type, level);
        return type == Constants.DroneStat.DODGE ? $"{100f * value:0.#} %" : $"{value:0.#}";
    }

    private void OnUpgradeButtonClicked()
    {
        // The drone popup hears of the new level through the change in the player's stats, not
        // from here.
        Contexts.sharedInstance.player.CreateEntity().AddDroneStatUpgradeCmd(Properties!.id!);
        Close();
    }
}

/// <summary>The improvement of the drone that is shown, by its id in the game data.</summary>
public sealed class DroneInfoPopupProperties : PopupProperties
{
    /// <summary>
    /// Stays null when the popup is shown without properties, since GamePopup then makes an empty
    /// instance.
    /// </summary>
    public string? id;
}
