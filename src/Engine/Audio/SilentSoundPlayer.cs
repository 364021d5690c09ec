namespace Quorvel.Engine.Audio;

/// <summary>
/// Keeps the state of a sound player without making a sound, for tests and for runs without a window. An effect that is
/// no loop has ended as soon as it has started.
/// </summary>
public sealed class SilentSoundPlayer(Func<string, bool>? exists = null) : ISoundPlayer
{
    private readonly Dictionary<string, SoundClip> clips = [];
    private readonly HashSet<Voice> loops = [];
    private int lastVoice;

    /// <summary>Raised for each start of an effect, with clip, volume and pitch.</summary>
    public event Action<SoundClip, float, float>? Played;

    /// <summary>The piece that was started last and not stopped since.</summary>
    public SoundClip? Music { get; private set; }

    public bool MusicPaused { get; set; }
    public bool MusicMuted { get; set; }
    public bool EffectsMuted { get; set; }
    public bool Paused { get; set; }
    public bool IsMusicPlaying => Music != null && !MusicPaused;

    public SoundClip? Load(string path)
    {
        if (clips.TryGetValue(path, out var known))
        {
            return known;
        }

        if (exists != null && !exists(path))
        {
            return null;
        }

        return clips[path] = new SoundClip(path);
    }

    public Voice Play(SoundClip clip, float volume = 1, float pitch = 1, bool loop = false)
    {
        var voice = new Voice(++lastVoice);
        if (loop)
        {
            loops.Add(voice);
        }

        Played?.Invoke(clip, volume, pitch);
        return voice;
    }

    public void Stop(Voice voice) => loops.Remove(voice);

    public bool IsPlaying(Voice voice) => loops.Contains(voice);

    public void PlayMusic(SoundClip clip, float volume = 1, float pitch = 1)
    {
        Music = clip;
        MusicPaused = false;
    }

    public void StopMusic() => Music = null;
}
