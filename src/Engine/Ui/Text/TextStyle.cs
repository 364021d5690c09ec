namespace Quorvel.Engine.Ui;

/// <summary>How a text looks where its tags say nothing else.</summary>
public sealed record TextStyle(FontWeight Weight, float Size)
{
    public Color Color { get; init; } = Color.White;

    /// <summary>Below the middle of each letter the colour turns into this one.</summary>
    public Color? LowerColor { get; init; }

    /// <summary>None without a colour.</summary>
    public Color? Outline { get; init; }

    /// <summary>Around the letters; below 0 it follows from the size.</summary>
    public float OutlineWidth { get; init; } = -1f;

    /// <summary>How far the outline reaches further down, which lifts the letters off the ground.</summary>
    public float Depth { get; init; } = 3f;

    /// <summary>A second outline in this colour inside a third one, and a side below the letters: for the one word of a result.</summary>
    public Color? Ring { get; init; }

    /// <summary>How far all outlines reach beyond the letters.</summary>
    internal float Reach(float size) => Outline is null ? 0f : ((Ring is null ? 1f : 3f) * OutlineFor(size)) + Depth;

    /// <summary>Distance of two lines, in text sizes.</summary>
    public float LineHeight { get; init; } = 1.3f;

    internal float OutlineFor(float size) => Outline is null ? 0f : OutlineWidth >= 0f ? OutlineWidth : MathF.Max(4f, .085f * size);
}
