/*
 * Counts down the duration of each ProcessMerge and moves the removed objects towards the merge
 * position. Execute turns the remaining time into progress and eases it. Complete then flags the
 * objects and the merge entity; the Destroyed flag takes the latter out of the merges group, so it
 * is completed once.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Draws the objects of each merge together, and uses them up when they have met.</summary>
public sealed class ProcessMergeSystem(Contexts contexts) : IExecuteSystem
{
    public const float Duration = Constants.Game.MERGE_ANIMATION_TIME;

    private readonly Group<GameEntity> merges =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.ProcessMerge).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (merges.Count == 0)
        {
            return;
        }

        foreach (var entity in merges)
        {
            var merge = entity.processMerge;
            merge.duration -= Stage.Current.Clock.DeltaTime;
            // Capped at 1, because the last frame can take duration below zero.
            var progress = Math.Min((Duration - merge.duration) / Duration, 1);
            // Starts slowly and speeds up: half the time gives 1 - cos(45°), about 0.29 of the
            // way. The end is set to 1 outright, free of rounding.
            var way = progress == 1 ? 1 : 1 - MathF.Cos(progress * MathF.PI / 2);
            foreach (var other in merge.removedObjects)
            {
                if (other.isEnabled)
                {
                    other.ReplacePosition(Vector3.Lerp(GetStart(entity, other), merge.mergePosition, way));
                }
            }

            if (merge.duration <= 0)
            {
                Complete(entity);
            }
        }
    }

    /// <summary>Off the board each step starts where the last one ended.</summary>
    private static Vector3 GetStart(GameEntity entity, GameEntity other) =>
        entity.hasGridElement && other.hasGridElement
            ? entity.gridElement.grid!.grid.grid.PositionOf(other.gridElement.position)
            : other.position.value;

    private static void Complete(GameEntity entity)
    {
        foreach (var other in entity.processMerge.removedObjects)
        {
            // Objects that are gone already must not be flagged.
            if (!other.isEnabled)
            {
                continue;
            }

            other.isDestroyed = true;
            other.isMerged = true;
        }

        entity.isCompleteMerge = true;
        entity.isMerged = true;
        entity.isDestroyed = true;
    }
}
