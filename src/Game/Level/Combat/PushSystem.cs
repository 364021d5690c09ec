/*
 * Slides each pushed entity towards its push target and removes the push within StopDistance of
 * it. The four components that ForgetWay looks for are taken away in each frame of the slide, so
 * an order given meanwhile is lost.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets what was thrown back slide to its place, ever slower. It forgets where it was going.</summary>
public sealed class PushSystem(Contexts contexts) : IExecuteSystem
{
    private const float StopDistance = .1f;
    private const float SlideTime = .7f;

    private readonly Group<GameEntity> pushed = contexts.game.GetGroup(GameMatcher.Push);

    public void Execute()
    {
        foreach (var entity in pushed)
        {
            ForgetWay(entity);
            var way = new Vector3(entity.push.target, 0) - entity.position.value;
            if (way.Length() <= StopDistance)
            {
                entity.RemovePush();
            }
            else
            {
                // The step is a share of the distance left: with 1 to go it is twice as long as
                // with .5, so the slide slows down and needs StopDistance to end.
                entity.ReplacePosition(
                    entity.position.value + (way * (Constants.Level.PLAYER_PUSH_SPEED / SlideTime * Stage.Current.Clock.DeltaTime)));
            }
        }
    }

    private static void ForgetWay(GameEntity entity)
    {
        if (entity.hasSteeringFollowPath)
        {
            entity.RemoveSteeringFollowPath();
        }

        if (entity.hasFollowPath)
        {
            entity.RemoveFollowPath();
        }

        if (entity.hasPathInfo)
        {
            entity.RemovePathInfo();
        }

        if (entity.hasGoToEntity)
        {
            entity.RemoveGoToEntity();
        }
    }
}
