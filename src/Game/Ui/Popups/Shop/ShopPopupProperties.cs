using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The tab of the shop that opens, counted from 0 in the order of the game data.</summary>
public sealed class ShopPopupProperties : PopupProperties
{
    public const int Coins = 2;
    public const int Gems = 3;

    public int index;
}
