/*
 * Marks drops within reach of the drone for collection, which CollectDropSystem then carries out.
 * Both share the drop time: it holds back fresh drops and those that were just refused.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The drone picks up what it flies over, once that has come to rest.</summary>
public sealed class DropCollisionSystem(Contexts contexts) : IExecuteSystem
{
    private const float Reach = Constants.Level.DROP_COLLECT_DISTANCE;

    private readonly Group<GameEntity> drops = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Drop).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (drops.Count == 0 || contexts.game.playerEntity is not { } drone)
        {
            return;
        }

        var now = (float)Stage.Current.Clock.Time;
        foreach (var drop in drops)
        {
            // Squares are compared to save the root. A drop exactly at the limit of reach counts,
            // but its waiting time must be fully exceeded.
            if (Vector3.DistanceSquared(drop.position.value, drone.position.value) <= Reach * Reach
                && now - drop.drop.dropTime > Constants.Level.DROP_NOT_COLLECTIBLE_TIME)
            {
                drop.isCollect = true;
            }
        }
    }
}
