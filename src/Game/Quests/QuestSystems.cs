using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// What happened in the frame is counted first, then quests are completed, paid and replaced. A new quest counts from the
/// next frame on.
/// </summary>
public sealed class QuestSystems(Contexts contexts) : Feature(
    new InitializeKeyTrackerQuestSystem(contexts),
    new InitializeKillTrackerQuestSystem(contexts),
    new CurrencyTrackerQuestSystem(contexts),
    new DoubleTapTrackerQuestSystem(contexts),
    new MergeTrackerQuestSystem(contexts),
    new HarvestTrackerQuestSystem(contexts),
    new DetectedTrackerQuestSystem(contexts),
    new DamageTrackerQuestSystem(contexts),
    new KillTrackerQuestSystem(contexts),
    new KeyTrackerQuestSystem(contexts),
    new TimeTrackerQuestSystem(contexts),
    new ObjectObtainedTrackerQuestSystem(contexts),
    new CompleteQuestSystem(contexts),
    new DestroyCurrencyAddedSystem(contexts),
    new CollectQuestSystem(contexts),
    new DailyQuestsSystem(contexts),
    new CreateQuestSystem(contexts));
