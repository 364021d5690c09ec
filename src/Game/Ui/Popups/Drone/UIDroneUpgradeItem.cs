/*
 * Draws one drone ability as a row with its level and the price of the next. Create builds the
 * nodes and hands those that change to the constructor; Set fills them from the config, the
 * player's stats and the wallet, and can be called again on the same row. A press passes the row's
 * index to the callback from Set, and nothing is bought here. Celebrate only adds effects and
 * leaves the content alone.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One ability of the drone, what it is good for, its level and the price of the next one.</summary>
public sealed class UIDroneUpgradeItem(Row row, Label levelText, GenericButton useButton, SceneNode arrow, Graphic flash, StarBurst stars) : SceneComponent
{
    /// <summary>
    /// Replaced by each Set, so a row that is used again reports its new place.
    /// </summary>
    private int elementIndex;
    private Action<int>? onClick;

    public static UIDroneUpgradeItem Create(SceneNode parent)
    {
        var row = Kit.Row(parent, 861f, "shield", "", "LVL", 150f);
        row.Detail.Style = Theme.Type.Small with { Color = Theme.White };
        var level = Kit.LevelPill(row.Node, 1);

        // The arrow says that the price is paid in the next window.
        var button = Kit.Button(row.Node, Theme.Green, "", 204f, 104f);
        // Hangs beside the button's text, not under it, so that Set can move the text without
        // moving the arrow.
        var arrow = Kit.Icon(button.Text.Node.Parent!, "arrow", 46f).Place().At(Corner.Right, Corner.Center, -34f, 2f);
        arrow.Rotation = 180f;
        button.Place().At(Corner.Right, -Theme.Space.Medium);
        button.Node.Get<KelmButton>()!.wiggleIfDisabled = true;
        button.Node.Add(new TutorialPlace("drone_part"));
        var flash = Kit.Ground(row.Node, GlowPart.White, 900f, 220f, isHitTarget: false).At(Corner.Center).Get<Shape>()!;
        // Invisible until Celebrate, whose fade also ends at 0.
        flash.Alpha = 0f;
        var stars = row.Picture.Node.AddRect("Stars", 420f, 420f).At(Corner.Center).Add(new StarBurst());
        return row.Node.Add(new UIDroneUpgradeItem(row, level, button, arrow, flash, stars));
    }

    public void Set(int index, string id, Action<int> onClick)
    {
        (elementIndex, this.onClick) = (index, onClick);
        var config = ConfigManager.Of(id);
        var upgrade = config.droneUpgradeConfig;
        var level = Contexts.sharedInstance.player.PlayerData().droneStats.Stats[upgrade.type].Level;
        // At the maximum this is the price of a level beyond the last; the "MAX" text and the
        // check for the button then pass it over.
        var price = DroneStatHelper.GetUpgradeCost(upgrade.type, level + 1);
        var isAtMaximum = level == upgrade.maxLevel;

        // The name has to be set before the level pill is placed, as the pill stands just behind
        // it, at a distance taken from the name's preferred width.
        row.Name.Text = config.info.name;
        // "Shoots faster. Enemies beware." is cut to "Shoots faster."; a text without a full stop
        // gives an empty line.
        row.Detail.Text = FirstSentence(config.info.description ?? "");
        levelText.Text = $"LVL{level}";
        ((RectNode)levelText.Node.Parent!).At(Corner.Left, row.Name.Place().AnchoredPosition.X + row.Name.PreferredWidth + Theme.Space.Medium, 26f);
        row.Picture.Sprite = ObjectPreview.PictureOf(config);
        arrow.Active = !isAtMaximum;
        // Keeps 50 free on the arrow's side, or 10 at the maximum, where the arrow is hidden.
        useButton.Text.Place().Fill(10f, 0f, isAtMaximum ? 10f : 50f, 0f);
        useButton.Text.Text = isAtMaximum ? "MAX" : $"{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.UPGRADE_POINT)}{price}";
        // Checked when Set runs, so a change in points shows at the next Set.
        useButton.Button.Interactable = !isAtMaximum && GameServices.Wallet.CanAfford(Constants.Currencies.UPGRADE_POINT, price);
    }

    /// <summary>Shows that this one has just been improved.</summary>
    public void Celebrate()
    {
        stars.Play();
        // A flash still running would go on writing the same alpha as the new one.
        Stage.Tweens.CancelAll(flash);
        Stage.Tweens.Value(flash, 1f, 0f, .8f, alpha => flash.Alpha = alpha).InRealTime();
    }

    /// <summary>
    /// Paired with OnDestroy, so the handler is attached once, however often Set is called.
    /// </summary>
    protected override void OnWake() => useButton.Button.Clicked += OnUseButtonClicked;

    protected override void OnDestroy() => useButton.Button.Clicked -= OnUseButtonClicked;

    /// <summary>It says what the ability does. The rest is talk, and has room in the next window.</summary>
    private static string FirstSentence(string text) => text[..(text.IndexOf('.') + 1)];

    /// <summary>
    /// Does nothing before the first Set, while there is no callback.
    /// </summary>
    private void OnUseButtonClicked() => onClick?.Invoke(elementIndex);
}
