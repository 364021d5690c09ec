using System.Numerics;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// The land that the player can open now. It may have opened by itself before the popup's turn comes, and then the entity
/// is empty: read from here which land it was and where it lies.
/// </summary>
public sealed class NewAreaUnlockedPopupProperties(GameEntity landEntity) : PopupProperties
{
    public GameEntity landEntity { get; } = landEntity;

    public int index { get; } = landEntity.lockedLand.index;

    public Vector3 position { get; } = landEntity.position.value;
}
