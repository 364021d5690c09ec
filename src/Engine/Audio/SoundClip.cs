namespace Quorvel.Engine.Audio;

/// <summary>A sound that an <see cref="ISoundPlayer"/> has loaded and can play.</summary>
public class SoundClip(string path)
{
    /// <summary>The path it was loaded by, without extension.</summary>
    public string Path { get; } = path;

    public override string ToString() => Path;
}
