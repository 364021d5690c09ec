using System.Globalization;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One ability of the drone, its level and the price of the next one.</summary>
public sealed class UIDroneUpgradeItem(Row row, GenericButton useButton) : SceneComponent
{
    private int elementIndex;
    private Action<int>? onClick;

    public static UIDroneUpgradeItem Create(SceneNode parent)
    {
        var row = Kit.Row(parent, 861f, "shield", "", "LVL", 150f);
        var button = Kit.Button(row.Node, Theme.Green, "", 204f, 104f);
        button.Place().At(Corner.Right, -Theme.Space.Medium);
        button.Node.Get<KelmButton>()!.WiggleIfDisabled = true;
        button.Node.Add(new TutorialPlace("drone_part"));
        return row.Node.Add(new UIDroneUpgradeItem(row, button));
    }

    public void Set(int index, string id, Action<int> onClick)
    {
        (elementIndex, this.onClick) = (index, onClick);
        var config = ConfigManager.GetConfigEntity(id)!;
        var upgrade = config.droneUpgradeConfig;
        var level = Contexts.sharedInstance.player.playerDataEntity!.droneStats.Stats[upgrade.type].Level;
        var price = DroneStatHelper.GetUpgradeCost(upgrade.type, level + 1);
        var isAtMaximum = level == upgrade.maxLevel;

        row.Name.Text = config.info.name;
        row.Detail.Text = isAtMaximum ? $"LVL{level}" : $"LVL{level}   {Value(upgrade.type, level)} > {Value(upgrade.type, level + 1)}";
        row.Picture.Sprite = ObjectPreview.PictureOf(config);
        useButton.Text.Text = isAtMaximum ? "MAX" : $"{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.UPGRADE_POINT)}{price}";
        useButton.Button.Interactable = !isAtMaximum && GameServices.Wallet.CanAfford(Constants.Currencies.UPGRADE_POINT, price);
    }

    protected override void OnWake() => useButton.Button.Clicked += OnUseButtonClicked;

    protected override void OnDestroy() => useButton.Button.Clicked -= OnUseButtonClicked;

    /// <summary>Chances are parts of 1.</summary>
    private static string Value(string type, int level)
    {
        var value = DroneStatHelper.GetStatValueWithLevel(type, level);
        return value < 1f ? value.ToString("0 %", CultureInfo.InvariantCulture) : value.ToString("0.#", CultureInfo.InvariantCulture);
    }

    private void OnUseButtonClicked() => onClick?.Invoke(elementIndex);
}
