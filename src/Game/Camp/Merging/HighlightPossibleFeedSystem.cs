using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Marks the machine that would take in the object in the player's hand, if it were let go here.</summary>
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
            || DropRules.FindMachine(grid, held, grid.CellOf(held)) is not { } machine)
        {
            return;
        }

        machine.AddPossibleFeed(held);
        held.possibleGridPosition.isProcessed = true;
    }
}
