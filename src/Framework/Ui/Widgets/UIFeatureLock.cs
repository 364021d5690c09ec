using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>Hears that a part of the game has been unlocked.</summary>
public delegate void UnlockedEvent();

/// <summary>A part of the game that has to be unlocked.</summary>
public interface IFeatureLock
{
    bool IsUnlocked { get; }

    void AddListener(UnlockedEvent listener);

    void RemoveListener(UnlockedEvent listener);
}

/// <summary>Gives a widget the look of a locked or an unlocked feature. A feature without a lock counts as unlocked.</summary>
public sealed class UIFeatureLock(Func<IFeatureLock?> findLock) : SceneComponent
{
    private IFeatureLock? watched;

    /// <summary>Each time the widget is enabled while the feature is locked.</summary>
    public event Action? OnLocked;

    /// <summary>When the feature is unlocked, and each time the widget is enabled after that.</summary>
    public event Action? OnUnlocked;

    protected override void OnEnable()
    {
        var found = findLock();
        UpdateState(found);
        if (found is { IsUnlocked: false })
        {
            watched = found;
            found.AddListener(OnFeatureUnlocked);
        }
    }

    protected override void OnDisable() => StopWatching();

    private void OnFeatureUnlocked()
    {
        UpdateState(watched);
        StopWatching();
    }

    private void UpdateState(IFeatureLock? feature) => (feature is { IsUnlocked: false } ? OnLocked : OnUnlocked)?.Invoke();

    private void StopWatching()
    {
        watched?.RemoveListener(OnFeatureUnlocked);
        watched = null;
    }
}
