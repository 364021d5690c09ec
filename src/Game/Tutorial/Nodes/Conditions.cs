/*
 * Conditions that tutorial nodes answer by looking at the present state of the game: the wallet,
 * the entities of a level or camp, the quests and the finished tutorial groups. They keep no
 * result between calls, so CheckCondition can give another answer as soon as the game changes. The
 * object condition brings chains and tags down to ids through the config entities, and then counts
 * on the same search by id.
 */
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Names an object by its id, its chain or its tag.</summary>
public interface IObjectDefinition
{
    string? objectId { get; set; }

    string? chainId { get; set; }

    string? tag { get; set; }
}

/// <summary>The purse holds at least so much.</summary>
public sealed class HasCurrencyConditionTutorialNode : ConditionTutorialNode
{
    public string currencyId = "";
    public int amount;

    public override bool CheckCondition() => GameServices.Wallet.CanAfford(currencyId, amount);
}

/// <summary>The level has such a guard. Without an id any will do.</summary>
public sealed class HasEnemyInLevelConditionTutorialNode : ConditionTutorialNode
{
    public string? enemyId;

    public override bool CheckCondition()
    {
        // The matcher asks for Id as well, so guard.id can be read without a check.
        foreach (var guard in Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.Id)))
        {
            if (string.IsNullOrEmpty(enemyId) || guard.id.value == enemyId)
            {
                return true;
            }
        }

        return false;
    }
}

/// <summary>The camp has such an object, grey ones included.</summary>
public sealed class HasObjectConditionTutorialNode : ConditionTutorialNode, IObjectDefinition
{
    public string? objectId { get; set; }

    public string? chainId { get; set; }

    public string? tag { get; set; }

    public override bool CheckCondition()
    {
        // An id decides alone: with objectId "fruit_3" and tag "Egg", an egg in the camp does not
        // make this true.
        if (!string.IsNullOrEmpty(objectId))
        {
            return HasObjectWithId(objectId);
        }

        if (!string.IsNullOrEmpty(chainId) && Contexts.sharedInstance.config.GetEntitiesWithObjectChain(chainId).Any(HasObjectOf))
        {
            return true;
        }

        // Reached when the chain is empty or has no object present, so chain and tag together mean
        // either of them. A tag for which the lookup gives null counts as not found.
        return !string.IsNullOrEmpty(tag) && ObjectTagLookup.GetEntitiesWithTag(tag)?.Any(HasObjectOf) == true;
    }

    /// <summary>Those in bubbles count too.</summary>
    public static bool HasObjectWithId(string objectId)
    {
        foreach (var entity in Contexts.sharedInstance.game.GetEntitiesWithId(objectId))
        {
            // An entity marked destroyed can still be listed under its id, and must not count as
            // present.
            if (!entity.isDestroyed)
            {
                return true;
            }
        }

        return false;
    }

    private static bool HasObjectOf(ConfigEntity config) => HasObjectWithId(config.id.value);
}

/// <summary>The reward of a quest waits in the list.</summary>
public sealed class HasQuestToClaimConditionTutorialNode : ConditionTutorialNode
{
    public override bool CheckCondition()
    {
        // Both components are required because the loop reads quest.quest.data. One complete quest
        // is enough.
        foreach (var quest in Contexts.sharedInstance.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.DailyQuest, QuestMatcher.Quest)))
        {
            if (quest.quest.data.isComplete)
            {
                return true;
            }
        }

        return false;
    }
}

public sealed class IsTutorialGroupCompletedConditionTutorialNode : ConditionTutorialNode
{
    public string? groupId;

    public override bool CheckCondition()
    {
        if (!string.IsNullOrEmpty(groupId))
        {
            return AppServices.Tutorial.IsGroupCompleted(groupId);
        }

        // Without a group id there is nothing to ask, so the node is reported by its Guid and the
        // condition counts as not met.
        ErrorReporting.RecordException("Group id error", $"[IsTutorialGroupCompleted] Guid: {Guid} Group ID cannot be null!");
        return false;
    }
}
