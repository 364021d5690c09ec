using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>A part of the game that opens once and then stays open, in later runs too.</summary>
public class LockedGameFeature(string id) : IFeatureLock
{
    private readonly List<UnlockedEvent> listeners = [];
    private bool isUnlocked;

    /// <summary>Setting it to true tells the listeners, each time.</summary>
    public bool IsUnlocked
    {
        get => isUnlocked || Unlocked.Contains(id);
        set
        {
            isUnlocked = value;
            if (!value)
            {
                return;
            }

            if (!Unlocked.Contains(id))
            {
                Unlocked.Add(id);
                GameServices.Data.SavePlayerData();
            }

            // The latest first. A listener may leave while it is called, and take others along.
            foreach (var listener in listeners.ToArray().Reverse().Where(listeners.Contains))
            {
                listener();
            }
        }
    }

    private static List<string> Unlocked => Contexts.sharedInstance.player.PlayerData().unlockedFeatures.features;

    public void AddListener(UnlockedEvent listener) => listeners.Add(listener);

    public void RemoveListener(UnlockedEvent listener) => listeners.Remove(listener);

    /// <summary>Stops watching for what would unlock it.</summary>
    public virtual void Release()
    {
    }
}
