using System.Numerics;

namespace Quorvel.UI;

/// <summary>Sides in the order in which they are tried.</summary>
public enum PositionDirection
{
    Top = 0,
    Right = 1,
    Left = 2,
    Bottom = 3,
}

/// <summary>What a tooltip says, and where.</summary>
public sealed class TooltipData
{
    public string resource = "Tooltips/GenericTooltip";
    public string text = "";

    /// <summary>In canvas units.</summary>
    public int width = 400;

    /// <summary>-1: as high as the text needs.</summary>
    public int height = -1;

    /// <summary>Size of the thing that the tooltip points at.</summary>
    public Vector2 offsetSize;

    /// <summary>The middle of that thing, in pixels of the screen.</summary>
    public Vector2 screenPosition = ScreenPosition.center;

    public PositionDirection preferredDirection = PositionDirection.Top;
}
