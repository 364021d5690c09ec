/*
 * Opens a popup that sets the player's experience points against the level table, reading title,
 * missing points and reward from parallel arrays at one index.
 */
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Tells who asks what is missing for the player's next level, and what it brings.</summary>
internal static class NextLevel
{
    public static void Tell()
    {
        var levels = ConfigManager.GetConfigEntity("player_level_config")!.playerLevelConfig;
        var point = Contexts.sharedInstance.player.playerDataEntity!.xp.point;
        // The first requirement strictly above the points wins, so the table must rise. With 0,
        // 100, 250 and 100 points the index is 2; when none is higher it is -1, the top level.
        var next = Array.FindIndex(levels.requiredXP, required => required > point);
        GenericPopup.Open(new GenericPopupProperties
        {
            title = next < 0 ? "Top level" : $"Level {levels.index[next]}",
            sprite = Pictures.Get("Icons@xp"),
            description = next < 0
                ? "There is nobody above you. Enjoy the view."
                : $"{levels.requiredXP[next] - point}{Constants.UI.RichTextSprites.GetRichText("xp")} to go. It brings {levels.upgradePoint[next]}"
                    + $"{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.UPGRADE_POINT)} for Moth, your drone.",
            buttons = [new ButtonData("OK", ButtonColor.Green, GenericPopup.Dismiss)],
            showCloseButton = true,
        });
    }
}
