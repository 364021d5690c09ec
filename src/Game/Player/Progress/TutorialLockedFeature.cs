using System.Text.Json;
using System.Text.Json.Serialization;
using Quorvel.Engine.Json;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Opens when the tutorial has completed a group or a step, or as soon as it gets there.</summary>
public sealed class TutorialLockedFeature : LockedGameFeature
{
    private readonly Data data;
    private readonly Func<string, bool> isGroupCompleted;
    private readonly Func<string, bool> isStepCompleted;

    public TutorialLockedFeature(string id, string json, Func<string, bool> isGroupCompleted, Func<string, bool> isStepCompleted)
        : base(id)
    {
        this.isGroupCompleted = isGroupCompleted;
        this.isStepCompleted = isStepCompleted;
        data = JsonSerializer.Deserialize<Data>(json, DataJson.Options);
        if (IsUnlocked)
        {
            return;
        }

        IsUnlocked = IsReached(null, null);
        if (!IsUnlocked)
        {
            TutorialStepChanged.AddListener(OnStepChanged);
        }
    }

    public enum IdType
    {
        Group = 0,
        Step = 1,
    }

    public override void Release() => TutorialStepChanged.RemoveListener(OnStepChanged);

    private void OnStepChanged(string eventType, IReadOnlyDictionary<string, object>? payload)
    {
        IsUnlocked = IsReached(TutorialStepChanged.StepOf(payload), TutorialStepChanged.GroupOf(payload));
        if (IsUnlocked)
        {
            Release();
        }
    }

    private bool IsReached(string? stepId, string? groupId) => data.type switch
    {
        IdType.Group => (data.current && groupId == data.id) || isGroupCompleted(data.id),
        IdType.Step => (data.current && stepId == data.id) || isStepCompleted(data.id),
        _ => false,
    };

    /// <summary>What the game data says about the lock.</summary>
    public struct Data
    {
        [JsonConverter(typeof(JsonStringEnumConverter<IdType>))]
        public IdType type;
        public string id;

        /// <summary>Open when the tutorial gets there, not only when it is through.</summary>
        public bool current;
    }
}
