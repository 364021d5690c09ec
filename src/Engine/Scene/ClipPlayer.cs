/*
 * Animates nodes by writing the values of the current clip's tracks to them. Play and Queue look a
 * clip up by name and go through Start, which finds the target nodes and shows the first moment.
 * Step then advances the time and shows it, wraps a loop, or hands over to End, which starts the
 * next clip in the queue. A null current means idle, and Step and Show do nothing then.
 */
using System.Numerics;
using Quorvel.Engine.Time;

namespace Quorvel.Engine.Scene;

/// <summary>Plays clips on its node and the nodes below, one at a time, with others waiting in a queue.</summary>
public sealed class ClipPlayer(params Clip[] clips) : SceneComponent, IStepped
{
    private readonly Queue<Clip> queue = new();
    private SceneNode?[] targets = [];
    private Clip? current;
    private float time;

    public float Speed { get; set; } = 1f;

    public bool UsesRealTime { get; set; }

    /// <summary>Its node is there only while something plays.</summary>
    public bool HidesAtEnd { get; init; }

    public bool IsPlaying => current is not null;

    public float Time
    {
        get => time;
        set
        {
            // While idle the value is only stored: no node changes, and the next Start sets it
            // back to 0.
            time = value;
            Show();
        }
    }

    /// <summary>
    /// Asks Find, not Known, so an unknown name gives 0 without a warning.
    /// </summary>
    public float LengthOf(string name) => Find(name)?.Length ?? 0f;

    /// <summary>Starts at once and forgets the queue. An unknown name is reported and changes nothing.</summary>
    public void Play(string name)
    {
        if (Known(name) is { } clip)
        {
            queue.Clear();
            Start(clip);
        }
    }

    /// <summary>Starts when the current clip ends; a looping one ends with its current round.</summary>
    public void Queue(string name)
    {
        if (Known(name) is not { } clip)
        {
            return;
        }

        if (current is null)
        {
            Start(clip);
        }
        else
        {
            queue.Enqueue(clip);
        }
    }

    /// <summary>Everything stays as it is shown.</summary>
    public void Stop()
    {
        current = null;
        queue.Clear();
    }

    public void Step()
    {
        if (current is null)
        {
            return;
        }

        time += (UsesRealTime ? Stage.Clock.RealDeltaTime : Stage.Clock.DeltaTime) * Speed;
        if (time < current.Length)
        {
            Show();
        }
        else if (current.Loops && queue.Count == 0 && current.Length > 0f)
        {
            // Keeps the overshoot so that rounds stay even: at length 2, a time of 2.3 becomes
            // 0.3. The length is above 0 here, as a remainder by 0 would be NaN.
            time %= current.Length;
            Show();
        }
        else
        {
            End(current.Length);
        }
    }

    protected internal override void OnReset()
    {
        Stop();
        time = 0f;
        Speed = 1f;
    }

    private void End(float length)
    {
        // Set through the property while current is still there, so that the last pose is shown;
        // after the next line Show would do nothing.
        Time = length;
        current = null;
        if (queue.TryDequeue(out var next))
        {
            Start(next);
        }
        else if (HidesAtEnd)
        {
            Node.Active = false;
        }
    }

    private void Start(Clip clip)
    {
        current = clip;
        time = 0f;
        // One target for each track, in the same order, as Show pairs them by index. Nodes are
        // looked up only here: a path that finds none leaves null, and its track is skipped until
        // the clip starts again.
        targets = new SceneNode?[clip.Tracks.Length];
        for (var i = 0; i < targets.Length; i++)
        {
            targets[i] = Node.Find(clip.Tracks[i].Path);
        }

        Show();
    }

    private Clip? Find(string name) => Array.Find(clips, clip => clip.Name == name);

    private Clip? Known(string name)
    {
        var clip = Find(name);
        if (clip is null)
        {
            EngineLog.Warning($"'{Node.Name}' has no clip '{name}'");
        }

        return clip;
    }

    private void Show()
    {
        if (current is null)
        {
            return;
        }

        for (var i = 0; i < targets.Length; i++)
        {
            if (targets[i] is { } node)
            {
                Apply(node, current.Tracks[i].Property, current.Tracks[i].At(time));
            }
        }
    }

    private static void Apply(SceneNode node, ClipProperty property, float value)
    {
        switch (property)
        {
            case ClipProperty.X:
                node.Position = node.Position with { X = value };
                break;
            case ClipProperty.Y:
                node.Position = node.Position with { Y = value };
                break;
            case ClipProperty.ScaleX:
                node.Scale = new Vector2(value, node.Scale.Y);
                break;
            case ClipProperty.ScaleY:
                node.Scale = new Vector2(node.Scale.X, value);
                break;
            case ClipProperty.Rotation:
                node.Rotation = value;
                break;
            // Without a fadable component on the node the guard fails and the track does nothing.
            case ClipProperty.Alpha when node.Get<IFadable>() is { } fadable:
                fadable.Alpha = value;
                break;
            case ClipProperty.Active:
                // Track values are numbers, so 0.5 and above counts as on.
                node.Active = value >= .5f;
                break;
        }
    }
}
