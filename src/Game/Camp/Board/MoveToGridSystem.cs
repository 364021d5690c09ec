/*
 * Each frame moves the entities that carry MoveToPosition along an eased path, writes the time
 * spent back into that component, and removes it on arrival.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets objects glide to their places.</summary>
public sealed class MoveToGridSystem(Contexts contexts) : IExecuteSystem
{
    private const float Duration = Constants.Game.MOVE_TO_GRID_TIME;

    private readonly Group<GameEntity> moving = contexts.game.GetGroup(GameMatcher.MoveToPosition);

    public void Execute()
    {
        if (moving.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var entity in moving)
        {
            Move(entity, deltaTime);
        }
    }

    private static void Move(GameEntity entity, float deltaTime)
    {
        var move = entity.moveToPosition;
        // Here duration is the time already spent; the full length is the constant Duration.
        var (start, target, elapsed, checkMerge) = (move.startWorldPosition, move.targetWorldPosition, move.duration + deltaTime, move.checkMerge);
        if (elapsed >= Duration)
        {
            entity.ReplacePosition(target);
            // The mark is or-ed in, so one that is already set survives a move without a merge
            // check.
            entity.isCheckChainMergeCmd |= checkMerge;
            entity.RemoveMoveToPosition();
            return;
        }

        // The sine slows the move towards its end: at half of Duration it gives sin(π/4), about
        // 0.71 of the way.
        entity.ReplacePosition(Vector3.Lerp(start, target, MathF.Sin(elapsed / Duration * MathF.PI / 2)));
        entity.ReplaceMoveToPosition(start, target, elapsed, checkMerge);
    }
}
