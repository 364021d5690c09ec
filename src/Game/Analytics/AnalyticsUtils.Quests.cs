/*
 * Reports the steps of daily quests and of the tiers of the daily reward track. Both senders look
 * up the configuration by id and fill in rewards only at the step where the player receives them,
 * "collect" for a quest and "claim" for a tier. Progress and time left are read at the moment of
 * the call, so call them before that state is reset.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

public static partial class AnalyticsUtils
{
    /// <param name="quest">One of today's quests.</param>
    /// <param name="step">"get", "collect" or "time_out".</param>
    public static void SendDailyQuestEvent(QuestEntity quest, string step)
    {
        if (!quest.hasQuest)
        {
            return;
        }

        // Stays null for other steps and for a quest whose configuration is gone; the event is
        // then sent without a reward.
        var reward = step == "collect" && ConfigManager.GetConfigEntity(quest.id.value) is { hasQuestConfig: true } config
            ? config.questConfig.rewardAction
            : null;
        var player = contexts.player.playerDataEntity;
        Send(Constants.Analytics.DAILY_QUEST, new()
        {
            ["quest_id"] = quest.id.value,
            ["step"] = step,
            ["progress"] = Text(quest.quest.data.current),
            ["goal"] = Text(quest.quest.data.goal),
            // The collector expects a JSON text inside a JSON text.
            ["rewards"] = QVJson.Serialize(string.IsNullOrEmpty(reward) ? "" : QVJson.Serialize(ActionExtensions.GetActionContent(reward))),
            ["time_left"] = player is { hasDailyQuests: true } ? Text(player.dailyQuests.remainingTime) : "",
        });
    }

    /// <param name="tierId">The tier of the reward track.</param>
    /// <param name="step">"get", "achieve", "claim" or "time_out".</param>
    /// <param name="isVIP">Which of the tier's two rewards.</param>
    public static void SendDailyLevelGoalsEvent(string tierId, string step, bool isVIP)
    {
        // An unknown tier doesn't stop the event: it goes out with a goal of 0 and no rewards.
        var tier = ConfigManager.GetConfigEntity(tierId) is { hasDailyLevelGoalConfig: true } config ? config.dailyLevelGoalConfig : null;
        var rewards = new OrderedDictionary<string, double>();
        if (step == "claim" && (isVIP ? tier?.vipRewardActions : tier?.freeRewardActions) is { } actions)
        {
            // The actions are the keys of the collection. Empty ones are skipped before they reach
            // GetActionContent.
            foreach (var (id, amount) in actions.Keys.Where(action => action.Length > 0).SelectMany(action => ActionExtensions.GetActionContent(action)))
            {
                // Several actions may give the same id, so amounts are added up: 50 and then 25 of
                // one currency make 75, where a plain assignment would keep only 25.
                rewards[id] = rewards.TryGetValue(id, out var sum) ? sum + amount : amount;
            }
        }

        // A tier that timed out reports 0 time left without asking the helper, whatever time it
        // would give by now.
        Send(Constants.Analytics.DAILY_LEVEL_GOALS, new()
        {
            ["goal_id"] = tierId,
            ["goal_order"] = Text(DailyLevelGoalHelper.GetGoalOrder(tierId)),
            ["step"] = step,
            ["reward_type"] = isVIP ? "vip" : "free",
            ["time_left"] = step == "time_out" ? "0" : Text(DailyLevelGoalHelper.GetTimeLeft()),
            ["progress"] = Text(DailyLevelGoalHelper.GetCurrentTierProgress()),
            ["goal"] = Text(tier?.goal ?? 0),
            ["rewards"] = QVJson.Serialize(rewards),
        });
    }
}
