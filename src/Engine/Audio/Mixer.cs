namespace Quorvel.Engine.Audio;

/// <summary>
/// Mixes all sound of the game for a device that asks for it through <see cref="Render"/>, on a thread of its own.
/// That thread never allocates and never waits: not for the game, not for the disk.
/// </summary>
public sealed class Mixer : ISoundPlayer, IDisposable
{
    public const int SampleRate = 48000;

    /// <summary>
    /// What a device should ask for at a time. With one frame of the game (17 ms), this wait (11 ms) and a second buffer
    /// that the system keeps, a press is heard after some 40 ms; a device must not collect more than that ahead.
    /// </summary>
    public const int BufferFrames = 512;

    private const int VoiceCount = 64;

    /// <summary>When fewer voices are free, the oldest effect makes room, so that the next one is always heard.</summary>
    private const int SpareVoices = 4;

    /// <summary>One clip started again within 50 ms would only be louder.</summary>
    private const int SameStartFrames = SampleRate / 20;

    /// <summary>Clips of at least this loudness (LUFS) are great moments.</summary>
    private const float GreatLoudness = -17;

    private const float SwitchSeconds = .015f;

    private readonly string folder;
    private readonly Dictionary<string, FlacClip?> clips = [];
    private readonly EffectVoice[] voices = [.. Enumerable.Range(0, VoiceCount).Select(_ => new EffectVoice())];
    private readonly MusicDeck music = new();
    private readonly Ducking ducking = new();
    private readonly float[] musicMix = new float[2 * BufferFrames];
    private readonly float[] scratch = new float[2 * BufferFrames];
    private Ramp effectsLevel = new(1);
    private Ramp musicLevel = new(1);
    private Ramp wholeLevel = new(1);
    private int starts;
    private long frames;
    private volatile bool isMusicPaused, isMusicMuted, areEffectsMuted, isPaused;

    /// <param name="folder">Where the paths of the clips begin.</param>
    public Mixer(string folder)
    {
        this.folder = folder;
        // A first, silent effect gets tables and machine code ready, which would make the device wait later.
        voices[0].Start(id: 0, new short[64], volume: 0, speed: .5, loop: false);
        Render(new float[256]);
    }

    /// <summary>Factor on everything. Single sounds leave room for many at once, which is more than a game ever needs.</summary>
    public float Loudness { get; init; } = 1;

    public bool MusicPaused
    {
        get => isMusicPaused;
        set => isMusicPaused = value;
    }

    public bool MusicMuted
    {
        get => isMusicMuted;
        set => isMusicMuted = value;
    }

    public bool EffectsMuted
    {
        get => areEffectsMuted;
        set => areEffectsMuted = value;
    }

    public bool Paused
    {
        get => isPaused;
        set => isPaused = value;
    }

    public bool IsMusicPlaying => music.IsPlaying && !isMusicPaused;

    public SoundClip? Load(string path)
    {
        if (!clips.TryGetValue(path, out var clip))
        {
            clips[path] = clip = Open(path);
        }

        return clip;
    }

    public Voice Play(SoundClip clip, float volume = 1, float pitch = 1, bool loop = false)
    {
        var recorded = (FlacClip)clip;
        var now = Volatile.Read(ref frames);
        if (!loop && now - recorded.LastStart < SameStartFrames)
        {
            return default;
        }

        if (FindFree() is not { } voice)
        {
            return default;
        }

        if (!loop)
        {
            recorded.LastStart = now;
        }

        // Not from the game's own source: what is heard must not change what a seed repeats.
        pitch *= 1 + recorded.PitchVariation * (2 * System.Random.Shared.NextSingle() - 1);
        // The lowest bits of the number name the place.
        var id = ++starts * VoiceCount + Array.IndexOf(voices, voice);
        voice.Start(id, recorded.Samples, volume, Speed(recorded, pitch), loop);
        if (recorded.Loudness >= GreatLoudness && recorded.Loudness < 0 && !areEffectsMuted)
        {
            ducking.Start();
        }

        return new Voice(id);
    }

    public void Stop(Voice voice)
    {
        if (IsPlaying(voice))
        {
            voices[voice.Id % VoiceCount].Stop();
        }
    }

    public bool IsPlaying(Voice voice) =>
        voices[voice.Id % VoiceCount] is { IsRunning: true, IsStopping: false } place && place.Id == voice.Id;

    public void PlayMusic(SoundClip clip, float volume = 1, float pitch = 1)
    {
        music.Play((FlacClip)clip, volume, Clamp(pitch));
        isMusicPaused = false;
    }

    public void StopMusic() => music.Stop();

    public void Dispose() => music.Close();

    /// <summary>Fills a buffer with the next stereo samples at 48 kHz, left and right in turn. For the device's thread only.</summary>
    public void Render(Span<float> stereo)
    {
        while (stereo.Length > 0)
        {
            var block = stereo[..Math.Min(stereo.Length, musicMix.Length)];
            RenderBlock(block);
            stereo = stereo[block.Length..];
        }
    }

    private static double Speed(FlacClip clip, float pitch) => (double)Clamp(pitch) * clip.Header.SampleRate / SampleRate;

    private static float Clamp(float pitch) => pitch > .1f ? Math.Min(pitch, 8) : .1f;

    private FlacClip? Open(string path)
    {
        try
        {
            // Some names contain a dot, so an extension must not be put in its place.
            return new FlacClip(path, Path.Combine(folder, path + ".flac"));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            EngineLog.Warning($"There is no sound {path}: {fault.Message}");
            return null;
        }
    }

    private EffectVoice? FindFree()
    {
        EffectVoice? free = null;
        EffectVoice? oldest = null;
        var count = 0;
        foreach (var voice in voices)
        {
            if (!voice.IsRunning)
            {
                free = voice;
                count++;
            }
            else if (!voice.Loops && !voice.IsStopping && (oldest == null || voice.Id < oldest.Id))
            {
                oldest = voice;
            }
        }

        if (count <= SpareVoices)
        {
            oldest?.Stop();
        }

        return free;
    }

    private void RenderBlock(Span<float> mix)
    {
        mix.Clear();
        Volatile.Write(ref frames, frames + mix.Length / 2);
        if (isPaused && wholeLevel.Level == 0)
        {
            return;
        }

        var other = scratch.AsSpan(0, mix.Length);
        foreach (var voice in voices)
        {
            if (voice.IsRunning)
            {
                voice.Render(mix, other);
            }
        }

        effectsLevel.Apply(mix, areEffectsMuted ? 0 : 1, SwitchSeconds);

        if (!isMusicPaused || musicLevel.Level > 0)
        {
            var piece = musicMix.AsSpan(0, mix.Length);
            piece.Clear();
            music.Render(piece, other);
            musicLevel.Apply(piece, isMusicPaused || isMusicMuted ? 0 : 1, SwitchSeconds);
            ducking.Apply(piece);
            for (var i = 0; i < mix.Length; i++)
            {
                mix[i] += piece[i];
            }
        }

        wholeLevel.Apply(mix, isPaused ? 0 : Loudness, SwitchSeconds);
        SoftLimiter.Apply(mix);
    }
}
