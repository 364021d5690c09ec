namespace Quorvel.Tutorial;

/// <summary>The player's progress through the tutorial.</summary>
public sealed class TutorialData
{
    public List<string> completedGroup = [];
    public List<string> completedSteps = [];
    public Checkpoint checkpoint;

    /// <summary>Where to go on after a restart: a step of a group, or another of its nodes. Without a group there is none.</summary>
    public struct Checkpoint(string? groupId, string? stepId, string? nodeGuid)
    {
        public string? groupId = groupId;
        public string? stepId = stepId;
        public string? nodeGuid = nodeGuid;
    }
}

/// <summary>Keeps the progress between two runs of the game.</summary>
public interface ITutorialPersistency
{
    void Save(TutorialData data);

    /// <summary>An empty record when nothing is stored.</summary>
    TutorialData Load();
}
