/*
 * Moves each minion that has a Carrying component in a straight line to its target, and lays down
 * the load there. Walk reports when the target is reached, and PutDown then tries the cell. If the
 * cell is taken, FindOtherCell changes the target in the component and the minion walks on in the
 * next frame. Otherwise the load ends on the board or in a bubble, and the minion is released.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets minions carry things to their cells. When a cell was taken meanwhile, they look for another a few times.</summary>
public sealed class CarryingSystem(Contexts contexts) : IExecuteSystem
{
    private readonly GameContext gameContext = contexts.game;

    private readonly Group<GameEntity> carriers =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Carrying).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (carriers.Count == 0 || !CampBoard.TryGet(out var grid))
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var carrier in carriers)
        {
            if (!Walk(carrier, deltaTime))
            {
                PutDown(grid, carrier);
            }
        }
    }

    /// <summary>Returns false once the minion stands on its target.</summary>
    private static bool Walk(GameEntity carrier, float deltaTime)
    {
        var (position, target) = (carrier.position.value.Flat(), carrier.carrying.targetPosition);
        var way = target - position;
        var speed = carrier.hasMovementSpeed ? carrier.movementSpeed.baseSpeed : 1;
        // Normalizing a zero vector would give NaN, so a minion that is already there skips the
        // step.
        if (way != Vector2.Zero)
        {
            var next = position + (Vector2.Normalize(way) * speed * deltaTime);
            // Goes on only while the step brings it nearer. With 1 left, a step of 0.4 leaves 0.6
            // and the walk continues; a step of 2 would end 1 beyond, no nearer, so the minion is
            // put right on the target.
            if (Vector2.DistanceSquared(target, next) < way.LengthSquared())
            {
                carrier.ReplacePosition(new Vector3(next, 0));
                carrier.isAvailable = false;
                return true;
            }
        }

        carrier.ReplacePosition(new Vector3(target, 0));
        return false;
    }

    private void PutDown(EntityGrid grid, GameEntity carrier)
    {
        var carrying = carrier.carrying;
        // A lost load is only logged; the minion still goes on to its release below instead of
        // waiting for ever.
        if (gameContext.GetEntityWithUniqueId(carrying.carriedUid) is not { hasCarried: true } entity)
        {
            ErrorReporting.RecordLog($"Carried object is null! Carrier: {carrier}");
        }
        else if (CampBoard.TryLay(entity, grid.Presenter.GetGridPosition(carrying.targetPosition)))
        {
            // The position comes from the cell that the object now holds, not from the target the
            // minion walked to.
            entity.ReplacePosition(grid.PositionOf(entity.gridElement.position));
            CampBoard.ShowView(entity);
            entity.RemoveCarried();
        }
        else if (FindOtherCell(grid, carrying, entity))
        {
            // Carrying and Carried stay in place, so that the walk to the new target can go on.
            return;
        }
        else
        {
            // With no cell to be had, the load goes into a bubble where the minion stands.
            entity.RemoveCarried();
            entity.ReplacePosition(carrier.position.value);
            entity.AddToBubble(null);
        }

        carrier.RemoveCarrying();
        Minions.Release(carrier);
    }

    private static bool FindOtherCell(EntityGrid grid, CarryingComponent carrying, GameEntity entity)
    {
        if (carrying.putAttempts <= 0)
        {
            return false;
        }

        // Used up before the search, whatever it finds. CarryTo grants 5, so a sixth taken cell
        // ends the attempts.
        carrying.putAttempts--;
        var near = grid.Presenter.GetGridPosition(carrying.targetPosition);
        if (CampGridHelper.GetPlaceableEmptyCell(near, CampBoard.SizeOf(entity)) is not { } cell)
        {
            return false;
        }

        carrying.targetPosition = grid.Presenter.GetWorldPosition(cell);
        return true;
    }
}
