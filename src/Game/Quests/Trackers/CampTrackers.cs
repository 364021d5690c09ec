/*
 * Turns added currency, double taps, merges and harvests into quest steps. The base class pairs
 * each entity that triggered a system with each quest of its kind, and GetSteps says how far that
 * quest moves. Advance ignores 0, so a quest that wants something else is not replaced.
 */
namespace Quorvel.Shadeforge;

/// <summary>Whole units count.</summary>
public sealed class CurrencyTrackerQuestSystem(Contexts contexts)
    : TrackerQuestSystem<PlayerEntity>(contexts.player, PlayerMatcher.CurrencyAdded, contexts, QuestMatcher.CurrencyTracker)
{
    /// <summary>
    /// The base class filters nothing out, so the component may be gone by now. The cast drops the
    /// fraction of each note by itself: two notes of 0.9 count 0, not 1.
    /// </summary>
    protected override float GetSteps(QuestEntity quest, PlayerEntity entity) =>
        entity.hasCurrencyAdded && entity.currencyAdded.id == quest.currencyTracker.currencyId ? (int)entity.currencyAdded.value : 0;
}

public sealed class DoubleTapTrackerQuestSystem(Contexts contexts)
    : TrackerQuestSystem<GameEntity>(contexts.game, GameMatcher.DoubleTapped, contexts, QuestMatcher.DoubleTapTracker)
{
    /// <summary>
    /// The var pattern only names the tracker; IsValidObject alone decides.
    /// </summary>
    protected override float GetSteps(QuestEntity quest, GameEntity entity) =>
        quest.doubleTapTracker is var wanted && QuestHelper.IsValidObject(entity, wanted.objectIds, wanted.chainIds, wanted.tags) ? 1 : 0;
}

/// <summary>Every object that a merge uses up counts.</summary>
public sealed class MergeTrackerQuestSystem(Contexts contexts)
    : TrackerQuestSystem<GameEntity>(contexts.game, GameMatcher.Merged, contexts, QuestMatcher.MergeTracker)
{
    protected override float GetSteps(QuestEntity quest, GameEntity entity) =>
        quest.mergeTracker is var wanted && QuestHelper.IsValidObject(entity, wanted.objectIds, wanted.chainIds, wanted.tags) ? 1 : 0;
}

public sealed class HarvestTrackerQuestSystem(Contexts contexts)
    : TrackerQuestSystem<GameEntity>(contexts.game, GameMatcher.HarvestCompleted, contexts, QuestMatcher.HarvestTracker)
{
    protected override float GetSteps(QuestEntity quest, GameEntity entity) =>
        quest.harvestTracker is var wanted && QuestHelper.IsValidObject(entity, wanted.objectIds, wanted.chainIds, wanted.tags) ? 1 : 0;
}
