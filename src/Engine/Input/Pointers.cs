using System.Numerics;

namespace Quorvel.Engine.Input;

/// <summary>
/// Everything that points at the screen. A window, a test or a bot feeds it at any time; the game hears of it at the
/// start of the next frame. A finger that is pressed and lifted between two frames still touches for one.
/// </summary>
public sealed class Pointers
{
    private const float LongestTap = .5f;
    private const float LongestPause = .3f;

    private readonly Queue<Fed> fed = new();
    private readonly List<Finger> fingers = [];
    private readonly List<Finger> lifted = [];
    private Vector2 lastTap;
    private float sinceLastTap = float.MaxValue;
    private int tapCount;

    private enum Kind
    {
        Press,
        Move,
        Lift,
        Wheel,
        Pull,
    }

    public event Action<Finger>? Pressed;

    /// <summary>In each frame in which the finger touches, but for the first.</summary>
    public event Action<Finger>? Held;

    public event Action<Finger>? Lifted;

    /// <summary>
    /// Lifted soon and near where it was pressed; <see cref="Finger.TapCount"/> tells double taps. Comes after <see
    /// cref="Lifted"/>.
    /// </summary>
    public event Action<Finger>? Tapped;

    /// <summary>In each frame in which any finger touches, with all of them.</summary>
    public event Action<IReadOnlyList<Finger>>? Gesture;

    /// <summary>Turns of the mouse wheel at a position, up and away from the user being positive.</summary>
    public event Action<Vector2, float>? Wheel;

    public IReadOnlyList<Finger> Fingers => fingers;

    /// <summary>Where the mouse or the last finger is, also between presses.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>How far the mouse went in this frame with another than its left button down.</summary>
    public Vector2 Pulled { get; private set; }

    /// <summary>How far a finger may move, in pixels, and still tap.</summary>
    public float TapDistance { get; set; } = 19f;

    /// <summary>The interface's hit test.</summary>
    public Func<Vector2, bool> IsOverUi { get; set; } = static _ => false;

    public void Press(long id, Vector2 position) => fed.Enqueue(new Fed(Kind.Press, id, position));

    public void Move(long id, Vector2 position) => fed.Enqueue(new Fed(Kind.Move, id, position));

    public void Lift(long id, Vector2 position) => fed.Enqueue(new Fed(Kind.Lift, id, position));

    public void Scroll(Vector2 position, float notches) => fed.Enqueue(new Fed(Kind.Wheel, 0, position, notches));

    /// <summary>The mouse has gone this way with another than its left button down.</summary>
    public void Pull(Vector2 way) => fed.Enqueue(new Fed(Kind.Pull, 0, way));

    /// <summary>For when presses can end unseen, as while the window has lost the focus. They count as lifted, not as taps.</summary>
    public void LiftAll()
    {
        fed.Clear();
        foreach (var finger in fingers)
        {
            (finger.HasMoved, finger.IsCancelled) = (true, true);
            Lift(finger.Id, finger.Position);
        }
    }

    internal void Step(float seconds)
    {
        sinceLastTap += seconds;
        Pulled = Vector2.Zero;
        foreach (var finger in fingers)
        {
            finger.Age += seconds;
            finger.LastPosition = finger.Position;
        }

        while (fed.TryPeek(out var next) && !(next.Kind == Kind.Lift && Find(next.Id) is { Age: 0f }))
        {
            fed.Dequeue();
            Take(next);
        }

        foreach (var finger in fingers)
        {
            if (finger.Age > 0f)
            {
                Tell(Held, finger);
            }
        }

        if (fingers.Count > 0)
        {
            Tell(Gesture, fingers);
        }

        foreach (var finger in lifted)
        {
            Tell(Lifted, finger);
            CountTap(finger);
        }

        lifted.Clear();
    }

    private void Take(in Fed next)
    {
        if (next.Kind == Kind.Pull)
        {
            Pulled += next.Position;
            return;
        }

        var finger = Find(next.Id);
        if (next.Kind != Kind.Wheel)
        {
            Position = next.Position;
        }

        switch (next.Kind)
        {
            case Kind.Wheel:
                try
                {
                    Wheel?.Invoke(next.Position, next.Notches);
                }
                catch (Exception exception)
                {
                    Report(exception);
                }

                break;
            case Kind.Press when finger is null:
                finger = new Finger(this, next.Id, next.Position);
                fingers.Add(finger);
                Tell(Pressed, finger);
                break;
            case Kind.Move when finger is not null:
                MoveTo(finger, next.Position);
                break;
            case Kind.Lift when finger is not null:
                MoveTo(finger, next.Position);
                fingers.Remove(finger);
                lifted.Add(finger);
                break;
        }
    }

    private void MoveTo(Finger finger, Vector2 position)
    {
        finger.Position = position;
        finger.HasMoved |= Vector2.Distance(position, finger.StartPosition) > TapDistance;
    }

    private void CountTap(Finger finger)
    {
        if (finger.HasMoved || finger.Age > LongestTap)
        {
            return;
        }

        var isNext = sinceLastTap <= LongestPause + finger.Age && Vector2.Distance(finger.StartPosition, lastTap) <= 2f * TapDistance;
        tapCount = isNext ? tapCount + 1 : 1;
        (lastTap, sinceLastTap) = (finger.Position, 0f);
        finger.TapCount = tapCount;
        Tell(Tapped, finger);
    }

    private Finger? Find(long id)
    {
        foreach (var finger in fingers)
        {
            if (finger.Id == id)
            {
                return finger;
            }
        }

        return null;
    }

    /// <summary>A listener that fails must not keep a finger on the screen for ever.</summary>
    private static void Tell<T>(Action<T>? listeners, T subject)
    {
        try
        {
            listeners?.Invoke(subject);
        }
        catch (Exception exception)
        {
            Report(exception);
        }
    }

    private static void Report(Exception exception) => EngineLog.Error("A listener of the pointers failed", exception);

    private readonly record struct Fed(Kind Kind, long Id, Vector2 Position, float Notches = 0f);
}
