using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>The events that the game reports, with the keys of their payloads.</summary>
public static class TutorialEvents
{
    /// <summary>"id": the config id of an object seen for the first time.</summary>
    public static readonly TutorialEvent OnDiscovery = new("OnDiscovery");

    public static readonly TutorialEvent OnApplicationStarted = new("OnGameStarted");

    /// <summary>"state": the game state; "isBefore": true while it is being entered, false right after.</summary>
    public static readonly TutorialEvent OnGameStateChanged = new("OnGameStateChanged");

    public static readonly TutorialEvent OnLevelStarted = new("OnLevelStarted");

    /// <summary>"id": the popup's id.</summary>
    public static readonly TutorialEvent OnPopupOpened = new("OnPopupOpened");

    /// <summary>"id": the popup's id.</summary>
    public static readonly TutorialEvent OnPopupClosed = new("OnPopupClosed");

    public static readonly TutorialEvent OnEnemyKilled = new("OnEnemyKilled");
    public static readonly TutorialEvent OnPlayerMovementStarted = new("OnPlayerMovementStarted");

    /// <summary>"level": the new level, a whole number.</summary>
    public static readonly TutorialEvent OnLevelUp = new("OnLevelUp");

    public static readonly TutorialEvent OnDailyQuestCompleted = new("OnDailyQuestCompleted");
    public static readonly TutorialEvent OnDailyQuestClaimed = new("OnDailyQuestClaimed");

    /// <summary>"object_id": what was bought.</summary>
    public static readonly TutorialEvent OnObjectPurchased = new("OnObjectPurchased");

    /// <summary>"id": the object's config id.</summary>
    public static readonly TutorialEvent OnObjectDoubleTapped = new("OnObjectDoubleTapped");

    public static readonly TutorialEvent OnTileHealed = new("OnTileHealed");
    public static readonly TutorialEvent OnDroneUpgraded = new("OnDroneUpgraded");
}
