using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Everything that goes on in a level. It runs in the camp too, where it finds nothing to do but to walk the minions. The
/// order is part of the rules: who hits first, and whether a guard sees what has just moved.
/// </summary>
public sealed class LevelSystems(Contexts contexts) : Feature(InOrder(contexts))
{
    public static ISystem[] InOrder(Contexts contexts) =>
    [
        new StartLevelSystem(contexts),
        new CameraFollowSystem(contexts),
        new IndicatorSystem(contexts),
        new GoToPointSystem(contexts),
        new FollowPathSystem(contexts),
        new SetPlayerDirectionSystem(contexts),
        new GoToEntitySystem(contexts),
        new SteeringPathFollowingSystem(contexts),
        new DirectionSystem(contexts),
        new PlayerHitSystem(contexts),
        new PushSystem(contexts),
        new HealSystem(contexts),
        new DropCollisionSystem(contexts),
        new CollectDropSystem(contexts),
        new EnemyIdleStateSystem(contexts),
        new EnemyPatrolStateSystem(contexts),
        new EnemySeekStateSystem(contexts),
        new EnemyAttackStateSystem(contexts),
        new EnemyChaseStateSystem(contexts),
        new EnemySearchStateSystem(contexts),
        new ShootSystem(contexts),
        new ProjectileSystem(contexts),
        new DamageSystem(contexts),
        new HealthSystem(contexts),
        new DropItemSystem(contexts),
        new AlertEnemiesSystem(contexts),
        new DetectSystem(contexts),
        new DeadEnemyDetectSystem(contexts),
        new EnemyPathCostSystem(contexts),
        new LevelEndSystem(contexts),
        new CompleteLevelSystem(contexts),
        new ClaimDailyLevelGoalSystem(contexts),
        new SkipDailyLevelGoalSystem(contexts),
        new ResetDailyLevelGoalSystem(contexts),
        new UIFadeSystem(contexts),
        new LevelMusicSystem(contexts),
    ];
}
