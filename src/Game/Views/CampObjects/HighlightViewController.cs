using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Frames the ground below an object that is selected, like the selected one, or about to merge.</summary>
public sealed class HighlightViewController : SceneComponent, IEntityListener, IHighlightListener, IHighlightRemovedListener, IStepped
{
    /// <summary>Stays on the ground below the object, also while that is held up: there it would land.</summary>
    public required SceneNode HighlightContainer { get; init; }

    public required CellFrame NormalHighlight { get; init; }

    public required CellFrame InteractableHighlight { get; init; }

    public required CellFrame BlockedHighlight { get; init; }

    private GameEntity? shown;

    public HighlightViewController() => Enabled = false;

    /// <summary>Below a thing in the hand gold says that it would merge here, white that it would stay, and nothing that it would fly back.</summary>
    public void Step()
    {
        if (shown is not { isEnabled: true, isPickUp: true, hasGridElement: true } held || !CampBoard.TryGet(out var grid))
        {
            return;
        }

        var cell = grid.CellOf(held);
        var merges = Contexts.sharedInstance.game.GetGroup(GameMatcher.PossibleMerge).Count > 0;
        var stays = DropRules.CanBePlaced(grid, held, cell);
        Show(BlockedHighlight, held, isShown: false);
        Show(InteractableHighlight, held, merges);
        Show(NormalHighlight, held, !merges && stays);
    }

    public void OnHighlight(GameEntity entity, HighlightType type)
    {
        (shown, Enabled) = (entity, true);
        var canMerge = MergeRules.CanMerge(entity);
        Show(BlockedHighlight, entity, !canMerge);
        Show(InteractableHighlight, entity, canMerge && type == HighlightType.Interactable);
        Show(NormalHighlight, entity, canMerge && type == HighlightType.Normal);
        HighlightContainer.Active = true;
    }

    public void OnHighlightRemoved(GameEntity entity) => (HighlightContainer.Active, Enabled) = (false, false);

    private static void Show(CellFrame frame, GameEntity entity, bool isShown)
    {
        frame.Node.Active = isShown;
        if (isShown && entity.hasGridElement)
        {
            frame.Size = entity.gridElement.size;
        }
    }
}
