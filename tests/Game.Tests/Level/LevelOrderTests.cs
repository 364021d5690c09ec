using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

/// <summary>The order decides who is hit, seen or found first, so it must not change by accident.</summary>
public sealed class LevelOrderTests
{
    private const string Order = """
        StartLevelSystem CameraFollowSystem IndicatorSystem GoToPointSystem FollowPathSystem SetPlayerDirectionSystem GoToEntitySystem
        SteeringPathFollowingSystem DirectionSystem PlayerHitSystem PushSystem HealSystem DropCollisionSystem CollectDropSystem
        EnemyIdleStateSystem EnemyPatrolStateSystem EnemySeekStateSystem EnemyAttackStateSystem EnemyChaseStateSystem
        EnemySearchStateSystem ShootSystem ProjectileSystem DamageSystem HealthSystem DropItemSystem AlertEnemiesSystem DetectSystem
        DeadEnemyDetectSystem EnemyPathCostSystem LevelEndSystem CompleteLevelSystem ClaimDailyLevelGoalSystem
        SkipDailyLevelGoalSystem ResetDailyLevelGoalSystem UIFadeSystem LevelMusicSystem
        """;

    [Fact]
    public void LevelSystemsRunInTheirOrder()
    {
        var built = typeof(LevelSystems).Assembly.GetTypes().Select(type => type.Name).ToHashSet();
        var expected = Order.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Where(built.Contains);
        Assert.Equal(expected, LevelSystems.InOrder(new Contexts()).Select(system => system.GetType().Name));
    }
}
