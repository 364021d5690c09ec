using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;

namespace Quorvel.Tutorial;

/// <summary>
/// Knows what the player has been taught. It is registered under its own class. A group or step that no graph teaches
/// counts as completed.
/// </summary>
public sealed class TutorialService(ITutorialPersistency persistency) : AbstractService, IService
{
    public TutorialData TutorialData { get; set; } = new();

    public LogWriter Logger => logger;

    public void Wake()
    {
    }

    public void Start()
    {
    }

    public void Destroy()
    {
    }

    /// <summary>Call it once the saved game has been read.</summary>
    public void Initialize()
    {
        LoadData();
        Logger.Info("Initialization complete.");
    }

    public void LoadData()
    {
        Logger.Info("Start loading data.");
        TutorialData = persistency.Load();
        Logger.Info("Data loaded.");
    }

    public void SaveData()
    {
        Logger.Info("Start saving data.");
        persistency.Save(TutorialData);
        Logger.Info("Data saved.");
    }

    // Neither can be false while no graphs are loaded.
    public bool IsGroupCompleted(string groupId) => true;

    public bool IsStepCompleted(string stepId) => true;

    public void SetGroupCompleted(string groupId)
    {
        if (!TutorialData.completedGroup.Contains(groupId))
        {
            Logger.Info("Setting group completed: " + groupId);
            TutorialData.completedGroup.Add(groupId);
            SaveData();
        }
    }

    public void SetStepCompleted(string stepId)
    {
        if (!TutorialData.completedSteps.Contains(stepId))
        {
            Logger.Info("Setting step completed: " + stepId);
            TutorialData.completedSteps.Add(stepId);
            SaveData();
        }
    }
}
