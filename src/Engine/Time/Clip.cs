namespace Quorvel.Engine.Time;

public enum ClipProperty
{
    X,
    Y,
    ScaleX,
    ScaleY,
    Rotation,

    /// <summary>Of the node's <see cref="Scene.IFadable"/>.</summary>
    Alpha,

    /// <summary>Active from one half up.</summary>
    Active,
}

/// <summary>A value at a time; the curve leads from here to the next key.</summary>
public readonly record struct ClipKey(float Time, float Value, Easing.Functions Ease = Easing.Functions.SineEaseInOut);

/// <summary>One property of one node, found by its path below the player's node.</summary>
public sealed record ClipTrack(string Path, ClipProperty Property, params ClipKey[] Keys)
{
    public float At(float time)
    {
        var next = 0;
        while (next < Keys.Length && Keys[next].Time <= time)
        {
            next++;
        }

        if (next == 0 || next == Keys.Length)
        {
            return Keys[Math.Max(next - 1, 0)].Value;
        }

        var (before, after) = (Keys[next - 1], Keys[next]);
        return before.Value + ((after.Value - before.Value) * Easing.Interpolate((time - before.Time) / (after.Time - before.Time), before.Ease));
    }
}

/// <summary>A named animation of a small tree of nodes.</summary>
public sealed record Clip(string Name, float Length, bool Loops, params ClipTrack[] Tracks);
