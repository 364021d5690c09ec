using Quorvel.Engine.Audio;

namespace Quorvel.Engine.Tests.Audio;

/// <summary>A folder of small WAV files with a mixer that plays them.</summary>
public sealed class SoundFolder : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("sounds");

    public SoundFolder() => Mixer = new Mixer(folder.FullName);

    public Mixer Mixer { get; }

    public void Dispose()
    {
        Mixer.Dispose();
        folder.Delete(true);
    }

    public string PathOf(string name) => Path.Combine(folder.FullName, name + ".wav");

    /// <summary>Writes a sound, the same left and right, and loads it.</summary>
    public SoundClip Add(string name, int frames, Func<int, double> sample, string comment = "")
    {
        comment = comment.PadRight(comment.Length + comment.Length % 2);
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(name))!);
        using (var file = new BinaryWriter(File.Create(PathOf(name))))
        {
            file.Write("RIFF"u8);
            file.Write(56 + comment.Length + frames * 4);
            file.Write("WAVEfmt "u8);
            file.Write(16);
            file.Write(0x0002_0001);
            file.Write(Mixer.SampleRate);
            file.Write(Mixer.SampleRate * 4);
            file.Write(0x0010_0004);
            file.Write("LIST"u8);
            file.Write(12 + comment.Length);
            file.Write("INFOICMT"u8);
            file.Write(comment.Length);
            file.Write(comment.ToCharArray());
            file.Write("data"u8);
            file.Write(frames * 4);
            for (var i = 0; i < frames; i++)
            {
                var value = (ushort)(short)Math.Round(sample(i) * 32768);
                file.Write(value | (uint)value << 16);
            }
        }

        return Mixer.Load(name)!;
    }

    /// <summary>The next samples of the left side.</summary>
    public float[] Render(int frames)
    {
        var stereo = new float[2 * frames];
        Mixer.Render(stereo);
        return [.. stereo.Where((_, i) => i % 2 == 0)];
    }

    public float[] RenderSeconds(double seconds) => Render((int)(seconds * Mixer.SampleRate));

    /// <summary>As a device would, gives the music time to come from the disk; what was silent meanwhile is left out.</summary>
    public float[] RenderMusic(int frames)
    {
        var samples = new List<float>();
        var patience = DateTime.UtcNow.AddSeconds(10);
        while (samples.Count < frames && DateTime.UtcNow < patience)
        {
            var block = Render(480);
            if (block.Any(sample => sample != 0))
            {
                samples.AddRange(block);
            }
            else
            {
                Thread.Sleep(1);
            }
        }

        return [.. samples];
    }
}
