using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The tab of the shop that opens, counted from 0 in the order of the game data.</summary>
public sealed class ShopPopupProperties : PopupProperties
{
    public int index;
}
