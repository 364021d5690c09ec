namespace Quorvel.SoundForge.Text;

/// <summary>A named block of a sound text: an instrument, or a sound file when it has a loudness.</summary>
public sealed class Section(string name, SourceLine heading)
{
    public string Name { get; } = name;
    public SourceLine Heading { get; } = heading;
    public List<SourceLine> Lines { get; } = [];

    public bool IsSound => Settings().Has("lufs");
    public bool IsScore => Settings().Has("bpm");

    /// <summary>The options behind the name.</summary>
    public Settings Settings() => new(Heading, Heading.Words.AsSpan(1));
}
