using Quorvel.UI;

namespace Quorvel.Shadeforge.Data;

/// <summary>What "level_up_popup" tells the player.</summary>
public sealed class LevelUpPopupProperties : PopupProperties
{
    public int level;
    public int upgradePoints;
}
