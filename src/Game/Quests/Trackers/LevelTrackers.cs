/*
 * Counts detections, hits on the player, removed keys, fallen guards and time for the quests that
 * ask for them. Three systems add steps through the base class, the kill tracker sets a total, and
 * the time tracker runs without a trigger. All go through Advance, which leaves complete quests
 * alone.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Every guard that begins to attack has seen the drone.</summary>
public sealed class DetectedTrackerQuestSystem(Contexts contexts)
    : TrackerQuestSystem<GameEntity>(contexts.game, GameMatcher.EnemyAttackState, contexts, QuestMatcher.DetectedTracker)
{
    protected override float GetSteps(QuestEntity quest, GameEntity entity) => 1;
}

public sealed class DamageTrackerQuestSystem(Contexts contexts)
    : TrackerQuestSystem<GameEntity>(contexts.game, GameMatcher.Damage, contexts, QuestMatcher.DamageTracker)
{
    /// <summary>
    /// The size of the damage plays no part: an entity with the player component gives one step,
    /// another gives 0.
    /// </summary>
    protected override float GetSteps(QuestEntity quest, GameEntity entity) => entity.hasPlayer ? 1 : 0;
}

/// <summary>A key that was picked up is gone.</summary>
public sealed class KeyTrackerQuestSystem(Contexts contexts)
    : TrackerQuestSystem<GameEntity>(contexts.game, GameMatcher.Key.Removed(), contexts, QuestMatcher.KeyTracker)
{
    protected override float GetSteps(QuestEntity quest, GameEntity entity) => 1;
}

/// <summary>Guards that were brought back no longer count, so the fallen are counted anew each time.</summary>
public sealed class KillTrackerQuestSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.Enemy.AddedOrRemoved())
{
    private readonly Group<QuestEntity> quests = contexts.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.Quest, QuestMatcher.KillTracker));
    private readonly Group<GameEntity> fallen = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.DeadEnemy).NoneOf(GameMatcher.Destroyed));

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var quest in quests)
        {
            // Advance adds, so the difference brings current to the number of fallen: at 3 with
            // one guard brought back, -1 makes it 2.
            quest.Advance(fallen.Count - quest.quest.data.current);
        }
    }
}

/// <summary>
/// Progress is the sum of DeltaTime, so current takes fractions and goal is in the clock's unit.
/// </summary>
public sealed class TimeTrackerQuestSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<QuestEntity> quests = contexts.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.Quest, QuestMatcher.TimeTracker));

    public void Execute()
    {
        if (quests.Count == 0)
        {
            return;
        }

        foreach (var quest in quests)
        {
            quest.Advance(Stage.Current.Clock.DeltaTime);
        }
    }
}
