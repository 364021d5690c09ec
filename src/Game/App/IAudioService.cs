using Quorvel.Framework.Services;

namespace Quorvel.Shadeforge;

/// <summary>All sound of the game, by key. An unknown key is reported and answered with false, or -1.</summary>
public interface IAudioService : IService
{
    /// <summary>Replaces the running track.</summary>
    bool PlayMusic(string key, float volume, float pitch);

    bool StopMusic();

    bool PauseMusic();

    bool UnPauseMusic();

    bool MuteMusic(bool muted);

    bool IsMusicMuted();

    bool IsMusicPlaying();

    /// <summary>The number of this play. The effect goes on until it was stopped as often as it was started.</summary>
    int PlayLoopingEffect(string key, float volume, float pitch);

    bool StopLoopingEffect(string key, int audioId);

    /// <summary>False also when effects are muted, or when the same one was played a moment ago.</summary>
    bool PlayEffect(string key, float volume, float pitch);

    bool PlayRandomEffectFromGroup(string group, float volume, float pitch);

    bool PlayEffectFromGroup(string group, int clipIndex, float volume, float pitch);

    bool MuteEffects(bool muted);

    bool IsEffectsMuted();
}
