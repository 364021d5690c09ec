using System.Numerics;

namespace Quorvel.Engine.Input;

/// <summary>
/// One press on the screen, from its start to its end: a touch, or the mouse's left button. Positions are the display's
/// pixels, (0, 0) at the lower left.
/// </summary>
public sealed class Finger
{
    private readonly Pointers pointers;

    internal Finger(Pointers pointers, long id, Vector2 position)
    {
        this.pointers = pointers;
        Id = id;
        Position = LastPosition = StartPosition = position;
    }

    public long Id { get; }

    public Vector2 Position { get; internal set; }

    /// <summary>Where it was in the frame before.</summary>
    public Vector2 LastPosition { get; internal set; }

    public Vector2 StartPosition { get; }

    /// <summary>Seconds since it touched.</summary>
    public float Age { get; internal set; }

    /// <summary>It once left the neighbourhood of its start, so it is no tap any more.</summary>
    public bool HasMoved { get; internal set; }

    /// <summary>It did not leave the screen by itself: the window lost it.</summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>1 for a single tap, 2 for a double tap; 0 until the finger is lifted as a tap.</summary>
    public int TapCount { get; internal set; }

    /// <summary>Asked anew each time: whether something of the interface lies under the finger now.</summary>
    public bool IsOverUi => pointers.IsOverUi(Position);
}
