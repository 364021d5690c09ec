namespace Quorvel.SoundForge.Text;

/// <summary>One line of a sound text without its comment.</summary>
public sealed record SourceLine(string File, int Number, string Text)
{
    public string[] Words { get; } = Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public SoundTextException Error(string message) => new(this, message);
}
