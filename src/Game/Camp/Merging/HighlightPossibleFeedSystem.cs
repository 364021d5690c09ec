using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Marks the machine that wants the object in the player's hand. For games in which machines are fed by hand; its place is
/// before the mark of what would be pushed aside.
/// </summary>
public sealed class HighlightPossibleFeedSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.GridElement, GameMatcher.PossibleGridPosition).AddedOrRemoved())
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> marked = contexts.game.GetGroup(GameMatcher.PossibleFeed);

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in marked)
        {
            entity.RemovePossibleFeed();
        }

        if (gameContext.pickUpEntity is not { hasGridElement: true, hasPossibleGridPosition: true, possibleGridPosition.isProcessed: false } held
            || !CampBoard.TryGet(out var grid)
            || !grid.Get(CampBoard.Objects, grid.CellOf(held), out var machine)
            || machine.isDeadObject || !machine.Wants(held.id.value))
        {
            return;
        }

        machine.AddPossibleFeed(held);
        held.possibleGridPosition.isProcessed = true;
    }
}
