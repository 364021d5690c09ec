/*
 * Triggers that tie a tutorial node to one game event and decide whether the payload of that event
 * fits. The constructor of a concrete class hands its event to the base class, which gives it out
 * as Event. Classes that override Check compare the payload with the node's own fields; the others
 * leave Check as they inherit it. The payload keys and value types used here must agree with what
 * the sender of the event puts in.
 */
using System.Text.Json.Serialization;
using Quorvel.Engine;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Waits for one of the game's own events.</summary>
public abstract class GameTriggerTutorialNode(TutorialEvent tutorialEvent) : TriggerTutorialNode
{
    /// <summary>
    /// The event follows from the class of the node, so it is kept out of the JSON.
    /// </summary>
    [JsonIgnore]
    public override string Event => tutorialEvent;
}

/// <summary>Waits for an event about an object.</summary>
public abstract class ObjectTriggerTutorialNode(TutorialEvent tutorialEvent) : GameTriggerTutorialNode(tutorialEvent), IObjectDefinition
{
    public string? objectId { get; set; }

    public string? chainId { get; set; }

    public string? tag { get; set; }

    /// <summary>
    /// A missing payload, or an "id" that is not a string, gives false before the definition is
    /// looked at.
    /// </summary>
    public override bool Check(IReadOnlyDictionary<string, object>? payload) =>
        payload?.GetValueOrDefault("id") is string id && TutorialHelper.CheckObjectDefinition(id, objectId, chainId, tag);
}

/// <summary>Waits for an event about a popup. Without an id any will do.</summary>
public abstract class PopupTriggerTutorialNode(TutorialEvent tutorialEvent) : GameTriggerTutorialNode(tutorialEvent)
{
    public string? popupId;

    /// <summary>
    /// An empty popupId accepts even a missing payload. Otherwise the ids must be equal, with case
    /// counted.
    /// </summary>
    public override bool Check(IReadOnlyDictionary<string, object>? payload) =>
        string.IsNullOrEmpty(popupId) || payload?.GetValueOrDefault("id") as string == popupId;
}

public sealed class OnApplicationStartedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnApplicationStarted);

public sealed class OnDailyQuestClaimedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnDailyQuestClaimed);

public sealed class OnDailyQuestCompletedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnDailyQuestCompleted);

public sealed class OnDiscoveryTriggerTutorialNode() : ObjectTriggerTutorialNode(TutorialEvents.OnDiscovery);

public sealed class OnDroneUpgradedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnDroneUpgraded);

public sealed class OnEnemyKilledTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnEnemyKilled);

public sealed class OnLevelStartedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnLevelStarted);

public sealed class OnObjectDoubleTappedTriggerTutorialNode() : ObjectTriggerTutorialNode(TutorialEvents.OnObjectDoubleTapped);

public sealed class OnPlayerMovementStartedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnPlayerMovementStarted);

public sealed class OnPopupClosedTriggerTutorialNode() : PopupTriggerTutorialNode(TutorialEvents.OnPopupClosed)
{
    public override bool Check(IReadOnlyDictionary<string, object>? payload)
    {
        // Only a warning: the base check then accepts any popup, so the node still fires.
        if (string.IsNullOrEmpty(popupId))
        {
            EngineLog.Warning($"The id of the popup is not defined. {this}");
        }

        return base.Check(payload);
    }
}

public sealed class OnPopupOpenedTriggerTutorialNode() : PopupTriggerTutorialNode(TutorialEvents.OnPopupOpened);

public sealed class OnTileHealedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnTileHealed);

public sealed class OnGameStateChangedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnGameStateChanged)
{
    public GameState state;
    /// <summary>
    /// Left unset it is false, and then an event that carries true is turned down.
    /// </summary>
    public bool isBefore;

    /// <summary>
    /// Both values must be there with exactly these types. A state sent as a number or a text does
    /// not match, even if it means the same.
    /// </summary>
    public override bool Check(IReadOnlyDictionary<string, object>? payload) => payload is not null
        && payload.GetValueOrDefault("state") is GameState current && current == state
        && payload.GetValueOrDefault("isBefore") is bool before && before == isBefore;
}

public sealed class OnLevelUpTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnLevelUp)
{
    /// <summary>Below 0 it never matches.</summary>
    public int level = -1;

    /// <summary>
    /// The level must be equal, not merely reached: with level 5, an event for level 6 gives false.
    /// The value must be a boxed int, so a long would not match either.
    /// </summary>
    public override bool Check(IReadOnlyDictionary<string, object>? payload) =>
        level >= 0 && payload?.GetValueOrDefault("level") is int current && current == level;
}

public sealed class OnObjectPurchasedTriggerTutorialNode() : GameTriggerTutorialNode(TutorialEvents.OnObjectPurchased)
{
    /// <summary>Without one any purchase will do.</summary>
    public string? objectId;

    /// <summary>
    /// The id is compared by its text, so the payload may carry it as something other than a
    /// string.
    /// </summary>
    public override bool Check(IReadOnlyDictionary<string, object>? payload) =>
        string.IsNullOrEmpty(objectId) || payload?.GetValueOrDefault("object_id") is not { } id || id.ToString() == objectId;
}
