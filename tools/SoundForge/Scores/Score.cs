using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Scores;

/// <summary>A piece of music: parts of several bars, one chord a bar, in the order of its form.</summary>
public sealed class Score
{
    public float BeatsPerMinute { get; set; }

    /// <summary>Seconds by which players are late at most.</summary>
    public float Looseness { get; set; }

    public Dictionary<string, int[]> Chords { get; } = [];
    public List<string> Form { get; } = [];
    public Dictionary<string, Part> Parts { get; } = [];

    public double SecondsPerBar => 4 * 60.0 / BeatsPerMinute;
    public double Seconds => Form.Sum(part => Parts[part].Chords.Count) * SecondsPerBar;
}

public sealed class Part
{
    public List<string> Chords { get; } = [];
    public List<Track> Tracks { get; } = [];
}

/// <summary>What one instrument plays in a part. Fewer bars than the part has repeat.</summary>
public sealed class Track(string instrument, int stepsPerBar, SourceLine line)
{
    public string Instrument => instrument;
    public int StepsPerBar => stepsPerBar;
    public SourceLine Line => line;
    public List<string> Steps { get; } = [];
}
