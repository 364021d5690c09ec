using Quorvel.Framework.Services;

namespace Quorvel.Shadeforge;

/// <summary>
/// All sound of the game. Keys are those of <see cref="Constants.Audio"/>; a wrong one is reported and answered with
/// false or -1. The two mute switches are remembered.
/// </summary>
public interface IAudioService : IService
{
    /// <summary>Replaces the track that plays; it goes on in a loop.</summary>
    bool PlayMusic(string key, float volume = 1f, float pitch = 1f);
    bool StopMusic();
    bool PauseMusic();
    bool UnPauseMusic();
    bool MuteMusic(bool muted);
    bool IsMusicMuted();
    bool IsMusicPlaying();

    /// <summary>Goes on until it was stopped as often as it was started.</summary>
    int PlayLoopingEffect(string key, float volume = 1f, float pitch = 1f);
    bool StopLoopingEffect(string key, int audioId);

    /// <summary>False when muted, or when the clip played too short a time ago.</summary>
    bool PlayEffect(string key, float volume = 1f, float pitch = 1f);
    bool PlayRandomEffectFromGroup(string group, float volume = 1f, float pitch = 1f);
    bool PlayEffectFromGroup(string group, int index, float volume = 1f, float pitch = 1f);
    bool MuteEffects(bool muted);
    bool IsEffectsMuted();
}
