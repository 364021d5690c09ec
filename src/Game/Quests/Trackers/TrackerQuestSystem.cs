using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Moves all quests of one kind on with each thing that happened since the last frame.</summary>
public abstract class TrackerQuestSystem<TEntity>(Context<TEntity> context, Trigger<TEntity> trigger, Contexts contexts, Matcher<QuestEntity> kind)
    : ReactiveSystem<TEntity>(context, trigger)
    where TEntity : Entity
{
    private readonly Group<QuestEntity> quests = contexts.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.Quest, kind));

    // What has been used up since counts all the same.
    protected override bool Filter(TEntity entity) => true;

    protected override void Execute(TEntity entity)
    {
        foreach (var quest in quests)
        {
            quest.Advance(GetSteps(quest, entity));
        }
    }

    /// <summary>0 when the quest asks for something else.</summary>
    protected abstract float GetSteps(QuestEntity quest, TEntity entity);
}
