using System.Globalization;

namespace Quorvel.Engine.Audio;

/// <summary>A clip in a FLAC file. Short ones are decoded by a worker thread as soon as they are loaded, music is streamed.</summary>
internal sealed class FlacClip : SoundClip
{
    private const int LongestEffectSeconds = 10;

    private readonly Lazy<Task<short[]>> samples;

    public FlacClip(string path, string file) : base(path)
    {
        File = file;
        using (var stream = System.IO.File.OpenRead(file))
        {
            Header = FlacHeader.Read(stream);
        }

        Loudness = Number("lufs");
        PitchVariation = Number("vary") / 100;
        samples = new(() => Task.Run(Decode));
        if (Header.Frames < LongestEffectSeconds * Header.SampleRate)
        {
            _ = samples.Value;
        }
    }

    public string File { get; }
    public FlacHeader Header { get; }

    /// <summary>Loudness of its loudest moment in LUFS; 0 when the file does not tell.</summary>
    public float Loudness { get; }

    /// <summary>The share by which its pitch may differ from play to play.</summary>
    public float PitchVariation { get; }

    /// <summary>When it was last started, in the frames of its mixer.</summary>
    public long LastStart { get; set; } = long.MinValue / 2;

    /// <summary>All samples, left and right in turn. Waits for the decoding when that has not finished.</summary>
    public short[] Samples => samples.Value.Result;

    private short[] Decode()
    {
        try
        {
            using var stream = System.IO.File.OpenRead(File);
            var decoded = new short[Header.Frames * 2];
            new FlacReader(stream, Header).Read(0, decoded);
            return decoded;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            EngineLog.Warning($"The sound {Path} cannot be read and stays silent.", fault);
            return [];
        }
    }

    private float Number(string tag) =>
        float.TryParse(Header.Tag(tag), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
