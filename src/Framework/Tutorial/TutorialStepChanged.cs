using Quorvel.Framework.Core;

namespace Quorvel.Tutorial;

/// <summary>The event that tells which step of the tutorial is on screen now.</summary>
public static class TutorialStepChanged
{
    private const string Name = "TutorialStepChanged";
    private const string Step = "newStepId";
    private const string Group = "newGroupId";

    /// <summary>Both are null when there is no step.</summary>
    public static void Dispatch(string? stepId, string? groupId) =>
        EventDispatcher.DispatchEvent(Name, new Dictionary<string, object> { [Step] = stepId!, [Group] = groupId! });

    public static void AddListener(EventDispatcher.EventDispatchAction callback) => EventDispatcher.AddEventListener(Name, callback);

    public static void RemoveListener(EventDispatcher.EventDispatchAction callback) => EventDispatcher.RemoveEventListener(Name, callback);

    public static string? StepOf(IReadOnlyDictionary<string, object>? payload) => (string?)payload?.GetValueOrDefault(Step);

    public static string? GroupOf(IReadOnlyDictionary<string, object>? payload) => (string?)payload?.GetValueOrDefault(Group);
}
