using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Frames the ground below an object that is selected, like the selected one, or about to merge.</summary>
public sealed class HighlightViewController : SceneComponent, IEntityListener, IHighlightListener, IHighlightRemovedListener
{
    /// <summary>Stays on the ground below the object, also while that is held up: there it would land.</summary>
    public required SceneNode HighlightContainer { get; init; }

    public required CellFrame NormalHighlight { get; init; }

    public required CellFrame InteractableHighlight { get; init; }

    public required CellFrame BlockedHighlight { get; init; }

    public void OnHighlight(GameEntity entity, HighlightType type)
    {
        var canMerge = MergeRules.CanMerge(entity);
        Show(BlockedHighlight, entity, !canMerge);
        Show(InteractableHighlight, entity, canMerge && type == HighlightType.Interactable);
        Show(NormalHighlight, entity, canMerge && type == HighlightType.Normal);
        HighlightContainer.Active = true;
    }

    public void OnHighlightRemoved(GameEntity entity) => HighlightContainer.Active = false;

    private static void Show(CellFrame frame, GameEntity entity, bool isShown)
    {
        frame.Node.Active = isShown;
        if (isShown && entity.hasGridElement)
        {
            frame.Size = entity.gridElement.size;
        }
    }
}
