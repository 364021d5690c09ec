/*
 * Translates the authors' words into new tutorial nodes for TutorialCompiler. Trigger and
 * Condition split the text at spaces, ignore repeated ones, and compare the words with patterns
 * from top to bottom; upper and lower case must agree. The same words can mean different things to
 * the two: 'quest done' is an event for Trigger and a question for Condition. Null goes back when
 * no pattern fits or a number cannot be read, and the compiler makes a fault with the line out of
 * it. Seconds are read with a point in every culture, so '0.5 s' is half a second.
 */
using System.Globalization;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>What authors write for triggers and conditions, and the nodes that it stands for.</summary>
internal static class TutorialWords
{
    /// <summary>Null for words that mean nothing.</summary>
    public static TriggerTutorialNode? Trigger(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        ["camp", "shown"] => new OnGameStateChangedTriggerTutorialNode { state = GameState.Camp },
        ["camp", "left"] => new OnGameStateChangedTriggerTutorialNode { state = GameState.Transition, isBefore = true },
        ["level", "started"] => new OnLevelStartedTriggerTutorialNode(),
        ["drone", "moved"] => new OnPlayerMovementStartedTriggerTutorialNode(),
        ["drone", "improved"] => new OnDroneUpgradedTriggerTutorialNode(),
        ["guard", "out"] => new OnEnemyKilledTriggerTutorialNode(),
        ["ground", "healed"] => new OnTileHealedTriggerTutorialNode(),
        ["quest", "done"] => new OnDailyQuestCompletedTriggerTutorialNode(),
        ["quest", "claimed"] => new OnDailyQuestClaimedTriggerTutorialNode(),
        ["popup", var id, "opened"] => new OnPopupOpenedTriggerTutorialNode { popupId = id },
        ["popup", var id, "closed"] => new OnPopupClosedTriggerTutorialNode { popupId = id },
        ["level", var level, "reached"] when int.TryParse(level, out var number) => new OnLevelUpTriggerTutorialNode { level = number },
        ["button", var id] => new OnStepButtonClickedTriggerTutorialNode { buttonId = id },
        ["bought", .. var id] => new OnObjectPurchasedTriggerTutorialNode { objectId = string.Join(' ', id) },
        ["found", .. var what] => Define(new OnDiscoveryTriggerTutorialNode(), what),
        ["double", "tap", .. var what] => Define(new OnObjectDoubleTappedTriggerTutorialNode(), what),
        [var seconds, "s"] when float.TryParse(seconds, CultureInfo.InvariantCulture, out var time) => new OnDelayedCallTriggerTutorialNode { seconds = time },
        _ => null,
    };

    /// <summary>Null for words that mean nothing.</summary>
    public static ConditionTutorialNode? Condition(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
    {
        ["has", .. var what] when what.Length > 0 => Define(new HasObjectConditionTutorialNode(), what),
        ["owns", var amount, var id] when int.TryParse(amount, out var number) => new HasCurrencyConditionTutorialNode { currencyId = id, amount = number },
        ["taught", var id] => new IsTutorialGroupCompletedConditionTutorialNode { groupId = id },
        ["guard", var id] => new HasEnemyInLevelConditionTutorialNode { enemyId = id },
        ["guards"] => new HasEnemyInLevelConditionTutorialNode(),
        ["quest", "done"] => new HasQuestToClaimConditionTutorialNode(),
        ["no", "popups"] => new IsPopupQueueEmptyConditionTutorialNode(),
        _ => null,
    };

    /// <summary>An id, "chain" and its name, "tag" and its name, or nothing for any object.</summary>
    public static (string? ObjectId, string? ChainId, string? Tag) Object(params string[] words) => words switch
    {
        ["chain", .. var name] => (null, string.Join(' ', name), null),
        ["tag", .. var name] => (null, null, string.Join(' ', name)),
        [var id] => (id, null, null),
        _ => (null, null, null),
    };

    /// <summary>
    /// Fills in which object a node means, and hands the same node back so that a pattern above can
    /// do it in one expression. At most one of the three values is set: 'found chain a b' gives the
    /// chainId 'a b' and leaves the others null. 'found' alone leaves all three null, which stands
    /// for any object, whereas Condition wants at least one word behind 'has'.
    /// </summary>
    private static T Define<T>(T node, string[] words)
        where T : IObjectDefinition
    {
        (node.objectId, node.chainId, node.tag) = Object(words);
        return node;
    }
}
