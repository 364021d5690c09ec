/*
 * Gives each guard who begins to idle a random time to stand and a direction to turn to, then
 * counts that time down on every run. At zero the Finished event sends him on patrol, which in
 * turn ends in idling again. Tutorial guards idle in another state and are not handled here.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>An idle guard stands for a few seconds and looks around, away from a wall if he faces one.</summary>
public sealed class EnemyIdleStateSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private const float ShortestStand = 2;
    private const float LongestStand = 4;
    private const float FacesWall = 45;
    private const float TurnFromWall = 100;
    private const float LookAround = 20;
    private const int WidestLook = 60;

    private static readonly Matcher<GameEntity> idling = GameMatcher.AllOf(GameMatcher.EnemyIdleState).NoneOf(GameMatcher.Destroyed);

    private readonly Collector<GameEntity> entered = contexts.game.CreateCollector(idling.Added());
    private readonly Group<GameEntity> idle = contexts.game.GetGroup(idling);

    public void Execute()
    {
        foreach (var guard in entered.TakeAll())
        {
            if (guard is { hasEnemyIdleState: true, isDestroyed: false })
            {
                Enter(guard);
            }
        }

        // Runs after the loop above, so that a newcomer's time is set before it is counted down;
        // otherwise he could leave at once.
        foreach (var guard in idle)
        {
            guard.enemyIdleState.duration -= Stage.Current.Clock.DeltaTime;
            if (guard.enemyIdleState.duration <= 0)
            {
                guard.SendEnemyFSMEvent(EnemyStateEvents.Finished);
            }
        }
    }

    public void TearDown() => entered.Stop();

    private static void Enter(GameEntity guard)
    {
        guard.Halt();
        guard.enemyIdleState.duration = RandomSource.Shared.Float(ShortestStand, LongestStand);
        var angle = guard.rotation.angle;
        var open = SetPlayerDirectionSystem.GetOpenDirection(guard);
        // An open direction far from his own is taken to mean that he faces a wall. At 90 with 180
        // open, the difference of 90 reaches 45 and he turns to 180; with 90 open he picks an
        // angle from about 30 to 150.
        if (MathF.Abs(open - angle) >= FacesWall)
        {
            guard.ReplaceDirection(open, TurnFromWall);
        }
        else
        {
            guard.ReplaceDirection(angle + RandomSource.Shared.Int(-WidestLook, WidestLook), LookAround);
        }
    }
}
