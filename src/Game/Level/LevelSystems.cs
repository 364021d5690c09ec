using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// Everything that goes on in a level. It runs in the camp too, where it finds nothing to do but to walk the minions. The
/// order is part of the rules: who hits first, and whether a guard sees what has just moved.
/// </summary>
public sealed class LevelSystems(Contexts contexts) : Feature(InOrder(contexts))
{
    // A name without a system marks the place of one that is still being built.
    public static ISystem[] InOrder(Contexts contexts) =>
    [
        // StartLevelSystem
        new CameraFollowSystem(contexts),
        // IndicatorSystem
        new GoToPointSystem(contexts),
        // FollowPathSystem
        // SetPlayerDirectionSystem
        // GoToEntitySystem
        // SteeringPathFollowingSystem
        // DirectionSystem
        // PlayerHitSystem
        // PushSystem
        // HealSystem
        // DropCollisionSystem
        // CollectDropSystem
        // EnemyIdleStateSystem
        // EnemyPatrolStateSystem
        // EnemySeekStateSystem
        // EnemyAttackStateSystem
        // EnemyChaseStateSystem
        // EnemySearchStateSystem
        // ShootSystem
        // ProjectileSystem
        // DamageSystem
        // HealthSystem
        // DropItemSystem
        // AlertEnemiesSystem
        // DetectSystem
        // DeadEnemyDetectSystem
        // EnemyPathCostSystem
        // LevelEndSystem
        // CompleteLevelSystem
        // ClaimDailyLevelGoalSystem
        // SkipDailyLevelGoalSystem
        // ResetDailyLevelGoalSystem
        new UIFadeSystem(contexts),
        // LevelMusicSystem
    ];
}
