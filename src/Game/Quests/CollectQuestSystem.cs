using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Pays the quests that the player claims, in the middle of the screen, and goes on with their chains.</summary>
public sealed class CollectQuestSystem(Contexts contexts)
    : ReactiveSystem<QuestEntity>(contexts.quest, QuestMatcher.AllOf(QuestMatcher.Quest, QuestMatcher.CollectQuest))
{
    private readonly GameContext gameContext = contexts.game;

    protected override void Execute(QuestEntity entity)
    {
        // While the player is leaving there is no ground for the reward: the quest can be claimed later.
        if (!gameContext.hasCampSession)
        {
            entity.isCollectQuest = false;
            return;
        }

        if (entity.quest.data.isCollected || ConfigManager.GetConfigEntity(entity.id.value) is not { hasQuestConfig: true } config)
        {
            return;
        }

        entity.quest.data.isCollected = true;
        Pay(config.questConfig.rewardAction);
        GoOn(config.questConfig.nextQuestId, entity.isDailyQuest);
        if (entity.isDailyQuest)
        {
            TutorialEvents.OnDailyQuestClaimed.Dispatch();
            AnalyticsUtils.SendDailyQuestEvent(entity, "collect");
        }

        entity.Destroy();
    }

    private void Pay(string? action)
    {
        if (!string.IsNullOrEmpty(action))
        {
            contexts.action.ExecuteAction(action, new ActionInfoComponent.Info
            {
                activatePosition = gameContext.camera.comp.ViewportToWorld(new Vector2(.5f)),
                drop = true,
                source = "collect_quest",
            });
        }
    }

    private void GoOn(string? next, bool isDaily)
    {
        if (!string.IsNullOrEmpty(next))
        {
            contexts.quest.RequestQuest(next).isDailyQuest = isDaily;
        }
    }
}
