using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Gives the first sleeper of each home its strength back, point by point, and wakes it when it has all.</summary>
public sealed class RechargeStaminaSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> homes = contexts.game.GetGroup(GameMatcher.Home);

    public void Execute()
    {
        if (homes.Count == 0)
        {
            return;
        }

        var isAnyAwake = false;
        foreach (var entity in homes)
        {
            if (entity.home.queue.Count > 0)
            {
                isAnyAwake |= Recharge(entity, Stage.Current.Clock.DeltaTime);
            }
        }

        if (isAnyAwake)
        {
            AppServices.Audio.PlayRandomEffectFromGroup(Constants.Audio.Group.MINION_AWAKE, 1, 1);
        }
    }

    /// <summary>Returns whether a minion woke. After a long absence or a ring of the bell several points are due at once.</summary>
    private static bool Recharge(GameEntity entity, float deltaTime)
    {
        var before = entity.home.timer;
        entity.home.timer += deltaTime;
        if (MathF.Floor(entity.home.timer) > MathF.Floor(before))
        {
            entity.AnnounceHome();
        }

        var isAnyAwake = false;
        var rechargeTime = ConfigManager.Of(entity).homeConfig.rechargeTime;
        while (entity.home.timer > rechargeTime && entity.home.queue.Count > 0)
        {
            if (entity.GetNextSleepingEntity(removeIfNotExists: true) is { } minion)
            {
                isAnyAwake |= Strengthen(minion, entity);
            }

            entity.home.timer -= rechargeTime;
            entity.AnnounceHome();
        }

        if (entity.home.queue.Count == 0)
        {
            entity.home.timer = 0;
            entity.AnnounceHome();
        }

        return isAnyAwake;
    }

    private static bool Strengthen(GameEntity minion, GameEntity homeEntity)
    {
        minion.ReplaceHarvester(minion.harvester.currentStamina + 1);
        if (minion.GetMissingStamina() > 0)
        {
            return false;
        }

        homeEntity.home.queue.RemoveAt(0);
        minion.Wake(homeEntity);
        return true;
    }
}
