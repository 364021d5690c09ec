/*
 * Sets isComplete once current reaches goal, looking at a quest whenever its component is added or
 * replaced.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Marks the quests that have reached their goal.</summary>
public sealed class CompleteQuestSystem(Contexts contexts) : ReactiveSystem<QuestEntity>(contexts.quest, QuestMatcher.Quest)
{
    protected override void Execute(QuestEntity entity)
    {
        var data = entity.quest.data;
        // The replacement below triggers this system again; the isComplete test ends that second
        // pass.
        if (data.isComplete || data.current < data.goal)
        {
            return;
        }

        data.isComplete = true;
        entity.ReplaceQuest(data);
        if (entity.isDailyQuest)
        {
            TutorialEvents.OnDailyQuestCompleted.Dispatch();
        }
    }
}
