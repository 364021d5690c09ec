/*
 * Keeps the fixed values of the interface and builds the tags that put pictures inside a text. For
 * a currency, the sprite's name comes from the game data; a missing entity, config or sprite gives
 * an empty string, so the result can be joined to a text unchecked.
 */
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

public static partial class Constants
{
    public static class UI
    {
        public const string BOOK_BADGE_ID = "Book";
        public const string SHOP_BADGE_ID = "Shop";
        public const string AUTO_HARVEST_BADGE_ID = "Auto";
        public const string SHOP_MINIONS_BADGE_ID = "Minion";
        public const string SHOP_BUILDINGS_BADGE_ID = "Building";
        public const string DRONE_BADGE_ID = "Drone";

        /// <summary>Seconds before a popup covers the event that it tells of.</summary>
        public const float NEWS_DELAY = 1.2f;

        /// <summary>
        /// Red 94, green 120, blue 189, written in hex without a leading hash.
        /// </summary>
        public static readonly Color FLOATING_TEXT_COLOR = Util.HexToColor("5E78BD");

        /// <summary>Pictures inside a text.</summary>
        public static class RichTextSprites
        {
            public const string RICH_TEXT_S = "<sprite name=\"";
            public const string RICH_TEXT_E = "\">";

            /// <summary>
            /// The name goes in unescaped, so it must not contain a double quote.
            /// </summary>
            public static string GetRichText(string spriteName) => RICH_TEXT_S + spriteName + RICH_TEXT_E;

            /// <summary>Empty when the game data gives the currency no picture.</summary>
            public static string GetCurrencyRichText(string currencyId) =>
                ConfigManager.GetConfigEntity(currencyId) is { hasCurrencyConfig: true, currencyConfig.richTextSprite: { } sprite }
                    ? GetRichText(sprite)
                    : "";
        }
    }
}
