using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Says what an ability of the drone is good for, and improves it.</summary>
public sealed class DroneInfoPopup(string id) : Popup<DroneInfoPopupProperties>(id)
{
    private PopupFrame window = null!;
    private Image image = null!;
    private Label description = null!;
    private GenericButton upgradeButton = null!;

    protected override void Build()
    {
        window = Kit.Window(Node, 860f, "", Close);
        var light = Kit.Ground(window.Node, GlowPart.White, 420f, 320f, isHitTarget: false);
        image = Kit.Icon(light, "shield", 260f);
        description = Kit.Text(window.Node, "", Theme.Type.Body, 700f);
        upgradeButton = Kit.Button(window.Node, Theme.Green, "", 360f, 150f, OnUpgradeButtonClicked);
    }

    protected override void OnPropertiesSet()
    {
        if (ConfigManager.GetConfigEntity(Properties?.id) is not { } config)
        {
            return;
        }

        window.Ribbon.Node.Active = description.Node.Active = image.Node.Active = config.hasInfo;
        if (config.hasInfo)
        {
            window.Ribbon.Title = config.info.name;
            description.Text = config.info.description ?? "";
            image.Sprite = ObjectPreview.PictureOf(config);
        }

        var type = config.droneUpgradeConfig.type;
        var level = Contexts.sharedInstance.player.playerDataEntity!.droneStats.Stats[type].Level;
        upgradeButton.Text.Text =
            $"{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.UPGRADE_POINT)}{DroneStatHelper.GetUpgradeCost(type, level + 1)}";
    }

    private void OnUpgradeButtonClicked()
    {
        AnalyticsUtils.SendUIEvent("upgrade", nameof(DroneInfoPopup));
        Contexts.sharedInstance.player.CreateEntity().AddDroneStatUpgradeCmd(Properties!.id!);
        Close();
    }
}
