using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The improvement of the drone that is shown, by its id in the game data.</summary>
public sealed class DroneInfoPopupProperties : PopupProperties
{
    public string? id;
}
