namespace Quorvel.Engine.Audio;

/// <summary>
/// Everything the game can do with sound: effects that play over each other, and one piece of music at a time.
/// Called from the game's thread only; no call waits for the sound device.
/// </summary>
public interface ISoundPlayer
{
    /// <summary>
    /// The clip at a path without extension, such as "Sounds/Camp/UI/UI-Tap"; null when there is none.
    /// The same path always gives the same object.
    /// </summary>
    SoundClip? Load(string path);

    /// <summary>Starts an effect from its beginning, over all that already sounds.</summary>
    Voice Play(SoundClip clip, float volume = 1, float pitch = 1, bool loop = false);

    /// <summary>Ends an effect; one that has already ended is no error.</summary>
    void Stop(Voice voice);

    bool IsPlaying(Voice voice);

    /// <summary>
    /// Plays a piece of music in a loop, in place of the one before. Two pieces of the same length are versions of one
    /// score: the new one goes on where the old one was.
    /// </summary>
    void PlayMusic(SoundClip clip, float volume = 1, float pitch = 1);

    void StopMusic();

    /// <summary>Holds the music where it is; a new piece starts unpaused.</summary>
    bool MusicPaused { get; set; }

    /// <summary>False before the first piece, after <see cref="StopMusic"/> and while paused; muted music does play.</summary>
    bool IsMusicPlaying { get; }

    /// <summary>Silences the music without stopping it.</summary>
    bool MusicMuted { get; set; }

    /// <summary>Silences all effects, running ones too, without stopping them.</summary>
    bool EffectsMuted { get; set; }

    /// <summary>Holds everything, as while the window is minimised.</summary>
    bool Paused { get; set; }
}
