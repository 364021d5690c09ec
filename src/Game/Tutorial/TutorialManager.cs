using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Tells the tutorial of popups, measures its steps, and answers what the game wants to know of it.</summary>
public sealed class TutorialManager
{
    /// <summary>No step is resumed while the camp is still being built.</summary>
    private const int FramesToResume = 3;

    /// <summary>Where the first loot of a level appears in the camp.</summary>
    internal static readonly Vector2Int[] LootCells = [new(19, 6), new(18, 6), new(18, 5), new(19, 5)];

    private string? currentStep;
    private string? currentGroup;
    private double stepShowTime;

    /// <summary>Whether a step is on screen.</summary>
    public bool IsTeaching => currentStep is not null;

    /// <summary>Whether a hand shows the player what to do next, whenever he stops.</summary>
    public bool IsShowingMoves { get; set; }

    /// <summary>Call it once for each game, when the tutorial has been read.</summary>
    public void Start()
    {
        UIManager.Instance!.OnPopupOpened += static id => TutorialEvents.OnPopupOpened.Dispatch(new Dictionary<string, object> { ["id"] = id });
        UIManager.Instance.OnPopupClosed += static id => TutorialEvents.OnPopupClosed.Dispatch(new Dictionary<string, object> { ["id"] = id });
        TutorialEvents.OnApplicationStarted.AddListener(static (_, _) => Util.CallFrameDelayed(FramesToResume, AppServices.Tutorial.ResumeLastCheckpoint));
        TutorialStepChanged.AddListener(OnStepChanged);
    }

    /// <summary>Whether the point of the world is covered by what the tutorial shows.</summary>
    public bool IsOverTutorial(Vector3 worldPosition) =>
        IsTeaching && Stage.Current is { Camera: { } camera } stage
        && UiRoot.Of(stage).Input.Find(camera.WorldToScreen(worldPosition.Flat()))?.Node.GetInParents<TutorialPanel>() is not null;

    public bool IsMossEnabled() => AppServices.Tutorial.IsGroupCompleted(GeneralVariablesConfig.Instance.tutorialMossEnableGroupId!);

    /// <summary>Until the quests of the first chain are done.</summary>
    public bool IsNewcomer() => Contexts.sharedInstance.player.playerDataEntity is { hasDailyQuests: false }
        && (!FeatureLock.Get(FeatureLock.Feature.Quests).IsUnlocked || Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest).Count > 0);

    public bool IsTutorialLevelPlayed() => AppServices.Tutorial.IsGroupCompleted(GeneralVariablesConfig.Instance.tutorialFirstMissionGroupId!);

    public bool IsTutorialLootOpened() => AppServices.Tutorial.IsStepCompleted("FirstLootOpen_1");

    /// <summary>The cell of the camp that takes the first loot of a level.</summary>
    public Vector2Int GetTutorialLootPosition() => LootCells[0];

    /// <summary>Moves away what stands where the first loot goes.</summary>
    public void ClearTutorialLootPositions()
    {
        foreach (var cell in LootCells)
        {
            if (CampBoard.Grid!.Get(CampBoard.Objects, cell, out var entity))
            {
                CampBoard.SetDown(entity, cell, LootCells);
            }
        }
    }

    private void OnStepChanged(string eventType, IReadOnlyDictionary<string, object>? payload)
    {
        var now = Stage.Current.Clock.Time;
        if (currentStep is not null)
        {
            AnalyticsUtils.SendTutorialFunnelEvent(currentGroup ?? "", currentStep, (float)(now - stepShowTime));
        }

        (currentStep, stepShowTime) = (TutorialStepChanged.StepOf(payload), now);
        currentGroup = TutorialStepChanged.GroupOf(payload) ?? currentGroup;
    }
}
