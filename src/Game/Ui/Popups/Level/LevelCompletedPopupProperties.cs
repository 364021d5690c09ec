using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The result that "level_completed_popup" shows.</summary>
public sealed class LevelCompletedPopupProperties : PopupProperties
{
    public int levelCount;
    public bool isWin;

    /// <summary>That of the goal.</summary>
    public string description = "";
}
