using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Counts objects that are new on living ground, and those whose ground was healed.</summary>
public sealed class ObjectObtainedTrackerQuestSystem(Contexts contexts) : IExecuteSystem, ICleanupSystem, ITearDownSystem
{
    private readonly Group<QuestEntity> quests = contexts.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.Quest, QuestMatcher.ObjectObtainedTracker));
    private readonly Group<GameEntity> marked = contexts.game.GetGroup(GameMatcher.NewObject);

    private readonly Collector<GameEntity> created =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.NewObject).NoneOf(GameMatcher.DeadObject).Added());

    private readonly Collector<GameEntity> revived =
        contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.DeadObject).Removed());

    public void Execute()
    {
        Count(created);
        Count(revived);
    }

    /// <summary>An object is new for the frame in which it was made.</summary>
    public void Cleanup()
    {
        foreach (var entity in marked)
        {
            entity.isNewObject = false;
        }
    }

    public void TearDown()
    {
        created.Stop();
        revived.Stop();
    }

    private void Count(Collector<GameEntity> collector)
    {
        if (collector.Count == 0)
        {
            return;
        }

        foreach (var entity in collector.TakeAll())
        {
            // A dead object that was destroyed has left the set of dead ones too.
            if (entity is { isEnabled: true, isDestroyed: false, isDeadObject: false })
            {
                Count(entity);
            }
        }
    }

    private void Count(GameEntity entity)
    {
        foreach (var quest in quests)
        {
            var wanted = quest.objectObtainedTracker;
            if (QuestHelper.IsValidObject(entity, wanted.objectIds, wanted.chainIds, wanted.tags))
            {
                quest.Advance(1);
            }
        }
    }
}
