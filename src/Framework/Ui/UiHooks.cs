namespace Quorvel.UI;

/// <summary>What the interface asks of the game around it. Without a subscriber nothing happens.</summary>
public static class UiHooks
{
    /// <summary>Plays the sound effect with this id, at a volume and a pitch.</summary>
    public static Action<string, float, float>? PlayEffect { get; set; }
}
