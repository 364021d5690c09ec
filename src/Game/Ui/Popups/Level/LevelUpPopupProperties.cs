using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>What "level_up_popup" tells the player.</summary>
public sealed class LevelUpPopupProperties : PopupProperties
{
    public int level;
    public int upgradePoints;
}
