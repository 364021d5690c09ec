using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Once the way has ended, the light of the newest lighthouse spreads over the grove and wakes all ground that is still dead.</summary>
public sealed class LighthouseLightSystem(Contexts contexts) : IExecuteSystem
{
    private const float Speed = 10f;

    /// <summary>The view first comes to rest on the lighthouse.</summary>
    private const float Wait = 1.5f;

    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> dead = contexts.game.GetGroup(GameMatcher.DeadTile);
    private readonly Group<GameEntity> fog = contexts.game.GetGroup(GameMatcher.LockedLand);
    private float reach;

    public void Execute()
    {
        if (dead.Count == 0 || fog.Count > 0 || !gameContext.hasCampSession
            || !AppServices.Tutorial.IsGroupCompleted(TutorialStepID.Group.LIGHTHOUSE) || FindLighthouse() is not { } lighthouse)
        {
            reach = -Wait * Speed;
            return;
        }

        reach += Speed * Stage.Current.Clock.DeltaTime;
        foreach (var tile in dead)
        {
            if (Vector2.Distance(lighthouse.position.value.Flat(), tile.position.value.Flat()) > reach)
            {
                continue;
            }

            // Ground that needs nothing shows no bar when it wakes: hundreds would hide the grove.
            if (tile.deadTile.requiredOrbs > 0)
            {
                tile.ReplaceDeadTile(0, 0);
            }
            else
            {
                tile.ReplaceHealTile(0, false);
            }
        }
    }

    private GameEntity? FindLighthouse()
    {
        GameEntity? newest = null;
        foreach (var entity in gameContext.GetEntitiesWithId(Constants.Game.LIGHTHOUSE))
        {
            if (!entity.isDeadObject && (newest is null || entity.creationIndex > newest.creationIndex))
            {
                newest = entity;
            }
        }

        return newest;
    }
}
