namespace Quorvel.SoundForge.Text;

/// <summary>A mistake in a sound text, with the place where it stands.</summary>
public sealed class SoundTextException(SourceLine line, string message) : Exception(message)
{
    public SourceLine Line { get; } = line;
}
