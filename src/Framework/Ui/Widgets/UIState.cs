using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>Named looks of one widget, each with objects that only it shows. All are hidden before the first is set.</summary>
public sealed class UIState(params UIState.State[] states) : SceneComponent
{
    private readonly Dictionary<string, State> statesMap = [];
    private bool isInitialized;
    private string? currentState;

    /// <summary>The id set last, also when it names no state.</summary>
    public string? CurrentState
    {
        get
        {
            Initialize();
            return currentState;
        }
    }

    /// <exception cref="ArgumentException">Two states have the same id.</exception>
    public void Initialize()
    {
        if (isInitialized)
        {
            return;
        }

        isInitialized = true;
        foreach (var state in states)
        {
            statesMap.Add(state.id, state);
        }

        foreach (var state in states)
        {
            state.SetObjectsActive(false);
        }
    }

    /// <summary>An empty or unknown id leaves nothing shown.</summary>
    public void SetState(string? id)
    {
        Initialize();
        if (currentState is not null && currentState == id)
        {
            return;
        }

        Find(currentState)?.ExitState();
        Find(id)?.EnterState();
        currentState = id;
    }

    public void AddEnterListener(string id, Action callback) => Find(id)?.enterListeners.Add(callback);

    public void RemoveEnterListener(string id, Action callback) => Find(id)?.enterListeners.Remove(callback);

    public void AddExitListener(string id, Action callback) => Find(id)?.exitListeners.Add(callback);

    public void RemoveExitListener(string id, Action callback) => Find(id)?.exitListeners.Remove(callback);

    protected override void OnWake() => Initialize();

    /// <summary>The objects are as they were made: shown, until they are hidden anew.</summary>
    protected override void OnReset()
    {
        statesMap.Clear();
        (isInitialized, currentState) = (false, null);
    }

    private State? Find(string? id)
    {
        Initialize();
        return string.IsNullOrEmpty(id) ? null : statesMap.GetValueOrDefault(id);
    }

    public sealed class State(string id, params SceneNode[] activeObjects)
    {
        internal readonly List<Action> enterListeners = [];
        internal readonly List<Action> exitListeners = [];

        public string id { get; } = id;

        public IReadOnlyList<SceneNode> activeObjects { get; } = activeObjects;

        public void EnterState()
        {
            SetObjectsActive(true);
            foreach (var listener in enterListeners.ToArray())
            {
                listener();
            }
        }

        public void ExitState()
        {
            SetObjectsActive(false);
            foreach (var listener in exitListeners.ToArray())
            {
                listener();
            }
        }

        internal void SetObjectsActive(bool isActive)
        {
            foreach (var node in activeObjects)
            {
                node.Active = isActive;
            }
        }
    }
}
