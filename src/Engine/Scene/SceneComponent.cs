namespace Quorvel.Engine.Scene;

/// <summary>
/// Behaviour on a node. It wakes once, when its node is first active on a stage, then is enabled and disabled as
/// the node is. Implement <see cref="IStepped"/> and its siblings to take part in frames.
/// </summary>
public abstract class SceneComponent
{
    private bool enabled = true;
    private bool hasWoken;
    private bool isLive;

    /// <summary>Set while the component is added to a node; constructors must not use it.</summary>
    public SceneNode Node { get; private set; } = null!;

    public Stage Stage => Node.Stage ?? Stage.Current;

    public bool IsDestroyed { get; private set; }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled != value)
            {
                enabled = value;
                Refresh();
            }
        }
    }

    /// <summary>Enabled, on a node that is active in the hierarchy.</summary>
    public bool IsLive => isLive;

    protected virtual void OnWake()
    {
    }

    protected virtual void OnEnable()
    {
    }

    protected virtual void OnDisable()
    {
    }

    protected virtual void OnDestroy()
    {
    }

    /// <summary>Called when a pooled copy comes back: forget everything that the next user must not see.</summary>
    protected internal virtual void OnReset()
    {
    }

    /// <summary>Answers an action that puts back the values of now, for copies that are used again; null if there are none to keep.</summary>
    protected internal virtual Action? RememberState() => null;

    internal void Attach(SceneNode node)
    {
        if (Node is not null)
        {
            throw new InvalidOperationException($"{GetType().Name} already belongs to '{Node.Name}'");
        }

        Node = node;
    }

    internal void Refresh()
    {
        var shouldLive = enabled && !IsDestroyed && Node.ActiveInHierarchy;
        if (shouldLive == isLive)
        {
            return;
        }

        isLive = shouldLive;
        if (!shouldLive)
        {
            Guarded(OnDisable);
            return;
        }

        if (!hasWoken)
        {
            hasWoken = true;
            Node.Stage!.Enlist(this);
            Guarded(OnWake);
        }

        if (isLive)
        {
            Guarded(OnEnable);
        }
    }

    internal void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        IsDestroyed = true;
        Refresh();
        if (hasWoken)
        {
            Guarded(OnDestroy);
        }
    }

    private void Guarded(Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception exception)
        {
            EngineLog.Error($"{GetType().Name} on '{Node.Name}' failed", exception);
        }
    }
}

/// <summary>Steps before all others: the game's systems.</summary>
public interface IEarlyStepped
{
    void EarlyStep();
}

public interface IStepped
{
    void Step();
}

/// <summary>Steps after routines and tweens, for what follows others.</summary>
public interface ILateStepped
{
    void LateStep();
}

/// <summary>Hears that the whole game stands still or goes on, and that it ends.</summary>
public interface IApplicationListener
{
    void OnPause(bool isPaused);

    /// <summary>The player turned to another window; a good moment to save, as the game may not come back.</summary>
    void OnFocusLost()
    {
    }

    void OnQuit();
}
