using System.Numerics;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// The land that the player can open now. It may have opened by itself before the popup's turn comes, and then the entity
/// is empty: read from here which land it was and where it lies.
/// </summary>
public sealed class NewAreaUnlockedPopupProperties : PopupProperties
{
    public NewAreaUnlockedPopupProperties()
    {
    }

    public NewAreaUnlockedPopupProperties(GameEntity landEntity) =>
        (this.landEntity, index, position) = (landEntity, landEntity.lockedLand.index, landEntity.position.value);

    public GameEntity? landEntity { get; }

    public int index { get; }

    public Vector3 position { get; }
}
