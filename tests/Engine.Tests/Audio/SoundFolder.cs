using Quorvel.Engine.Audio;
using Quorvel.SoundForge.Mastering;

namespace Quorvel.Engine.Tests.Audio;

/// <summary>A folder of small FLAC files with a mixer that plays them.</summary>
public sealed class SoundFolder : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("sounds");
    private readonly List<FlacClip> clips = [];

    public SoundFolder() => Mixer = new Mixer(folder.FullName);

    public Mixer Mixer { get; }

    public void Dispose()
    {
        Mixer.Dispose();

        // Who still reads a clip would miss its file, and say so in the log of another test.
        clips.ForEach(clip => _ = clip.Samples);

        // Windows keeps what is open, and the threads of the music close their files a moment later.
        Assert.True(SpinWait.SpinUntil(TryDelete, 10_000));
    }

    public string PathOf(string name) => Path.Combine(folder.FullName, name + ".flac");

    /// <summary>Writes a sound, the same left and right, and loads it.</summary>
    public SoundClip Add(string name, int frames, Func<int, double> sample, params string[] tags)
    {
        var stereo = new short[2 * frames];
        for (var i = 0; i < stereo.Length; i++)
        {
            stereo[i] = (short)Math.Round(sample(i / 2) * 32768);
        }

        FlacWriter.Write(PathOf(name), stereo, Mixer.SampleRate, tags);
        clips.Add((FlacClip)Mixer.Load(name)!);
        return clips[^1];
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

    private bool TryDelete()
    {
        try
        {
            folder.Delete(true);
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }
}
