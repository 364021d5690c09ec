/*
 * Turns a request entity into a running quest in place, so that a flag the requester set on it,
 * such as isDailyQuest, is still there for the quest.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Makes the quests that were asked for.</summary>
public sealed class CreateQuestSystem(Contexts contexts) : ReactiveSystem<QuestEntity>(contexts.quest, QuestMatcher.CreateQuestCmd)
{
    private readonly QuestContext questContext = contexts.quest;

    protected override void Execute(QuestEntity entity)
    {
        var id = entity.createQuestCmd.id;
        if (ConfigManager.GetConfigEntity(id) is not { hasQuestConfig: true } config)
        {
            entity.Destroy();
            return;
        }

        AddTracker(entity, config.questConfig);
        entity.AddQuest(new QuestData { goal = config.questConfig.goal });
        entity.AddId(id);
        entity.AddUniqueId(GameServices.Entity.CreateUniqueId());
        entity.RemoveCreateQuestCmd();
        if (entity.isDailyQuest)
        {
            AnalyticsUtils.SendDailyQuestEvent(entity, "get");
        }
    }

    private void AddTracker(QuestEntity entity, QuestConfig config)
    {
        // The config picks the tracker component by its index. A config without deserialized data
        // still gets a component, because the tracker systems find their quests by it.
        var index = config.questClassInfo.index;
        entity.AddCopy(index, config.deserializedQuestData ?? questContext.CreateComponent(index));
    }
}
