namespace Quorvel.Engine.Audio;

/// <summary>
/// A piece of music that is read from disk while it plays, without end. Its own thread keeps a ring of samples filled;
/// the device's thread reads from the ring and never waits for the disk.
/// </summary>
internal sealed class MusicStream
{
    private const int RingFrames = 1 << 16;
    private const int ChunkFrames = 4096;
    private const int FillPauseMilliseconds = 50;
    private const float VolumeSeconds = .1f;

    private readonly short[] ring = new short[2 * RingFrames];
    private readonly int startFrame;
    private readonly double step;
    private double position;
    private Ramp fade;
    private Ramp level;

    /// <summary>Frames read from disk and frames played, since the start.</summary>
    private long written, played;
    private volatile float volume;
    private volatile bool isFinished;

    /// <param name="startFrame">Where in the piece to begin.</param>
    /// <param name="fadesIn">After other music; the first beat of the first piece is heard whole.</param>
    public MusicStream(FlacClip clip, float volume, float pitch, int startFrame, bool fadesIn)
    {
        fade = new Ramp(fadesIn ? 0f : 1f);
        Clip = clip;
        Pitch = pitch;
        this.startFrame = startFrame;
        this.volume = volume;
        level = new Ramp(volume);
        step = (double)pitch * clip.Header.SampleRate / Mixer.SampleRate;
        new Thread(KeepFilled) { IsBackground = true, Name = "Music" }.Start();
    }

    public FlacClip Clip { get; }
    public float Pitch { get; }

    public float Volume
    {
        set => volume = value;
    }

    /// <summary>The frame of the piece that plays next.</summary>
    public int Frame => (int)((startFrame + Volatile.Read(ref played)) % Clip.Header.Frames);

    /// <summary>Two pieces of one length are versions of one score.</summary>
    public bool IsVersionOf(MusicStream other) => Clip.Header.Frames == other.Clip.Header.Frames;

    /// <summary>Ends the reading; the stream is of no use afterwards.</summary>
    public void Finish() => isFinished = true;

    /// <summary>Finished by its owner, or by a disk that fails.</summary>
    public bool IsFinished => isFinished;

    /// <summary>Whether enough has been read for the next frames of a mix.</summary>
    public bool Has(int mixFrames) => Volatile.Read(ref written) - played >= mixFrames * step + Resampler.Reach + 1;

    /// <summary>Moves on to a frame of the piece. False while that has not been read.</summary>
    public bool TrySkipTo(int frame)
    {
        var length = Clip.Header.Frames;
        var distance = (frame - Frame + length) % length;
        // Too far only if yet another piece was about to start when this one was ordered.
        if (distance > RingFrames / 2)
        {
            return true;
        }

        if (Volatile.Read(ref written) - played < distance + ChunkFrames)
        {
            return false;
        }

        Move(distance);
        return true;
    }

    /// <summary>Adds the music to a mix, on its way in or out.</summary>
    /// <param name="scratch">As long as the mix.</param>
    /// <returns>False when it has faded out.</returns>
    public bool Render(Span<float> mix, Span<float> scratch, float target, float fadeSeconds)
    {
        scratch.Clear();
        var place = position % RingFrames;
        Resampler.Add(scratch, ring, wraps: true, ref place, step, 1);
        Move(mix.Length / 2 * step);
        level.Apply(scratch, volume, VolumeSeconds);
        fade.Apply(scratch, target, fadeSeconds);
        for (var i = 0; i < mix.Length; i++)
        {
            mix[i] += scratch[i];
        }

        return target > 0 || fade.Level > 0;
    }

    private void Move(double frames)
    {
        position += frames;
        Volatile.Write(ref played, (long)position);
    }

    private void KeepFilled()
    {
        try
        {
            using var file = File.OpenRead(Clip.File);
            var reader = new FlacReader(file, Clip.Header);
            while (!isFinished)
            {
                // What lies just behind the played frame is still looked at.
                if (written + ChunkFrames > Volatile.Read(ref played) + RingFrames - Resampler.Reach)
                {
                    Thread.Sleep(FillPauseMilliseconds);
                    continue;
                }

                var frame = (int)((startFrame + written) % Clip.Header.Frames);
                reader.Read(frame, ring.AsSpan((int)(written % RingFrames) * 2, ChunkFrames * 2));
                Volatile.Write(ref written, written + ChunkFrames);
            }
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            EngineLog.Warning($"The music {Clip.Path} cannot be read and stops.", fault);
            isFinished = true;
        }
    }
}
