/*
 * Plays music, single effects, random effects from groups and loops through an ISoundPlayer,
 * looking clips up by key. Start must run first: it restores the mute switches from the store and
 * loads the clips, groups and intervals that ContextInitializer put into the context. Effects pass
 * a check against the time of their last play, so that the same sound does not pile up. Unknown
 * keys and a missing store are reported through ErrorReporting, and the call then returns false,
 * or -1 for a loop, instead of throwing.
 */
using System.Diagnostics.CodeAnalysis;
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.Framework;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Shadeforge;

public sealed class AudioService(ISoundPlayer player) : AbstractService, IAudioService
{
    private readonly Dictionary<string, SoundClip> audioClips = [];
    /// <summary>
    /// Holds clip keys and group names side by side, as the intervals do, so a name used for both
    /// would share one time.
    /// </summary>
    private readonly Dictionary<string, double> effectTime = [];
    /// <summary>
    /// Index of the clip drawn last, by group name; a group not drawn yet has no entry.
    /// </summary>
    private readonly Dictionary<string, int> lastOfGroup = [];
    /// <summary>
    /// One entry for each key ever looped; it stays with a count of 0 after the loop has stopped.
    /// </summary>
    private readonly Dictionary<string, LoopingAudio> loopingEffects = [];

    [ServiceDependency(typeof(IPersistencyService))]
    private readonly IPersistencyService? persistenceService = null;

    private IReadOnlyDictionary<string, IReadOnlyList<string>> audioGroups = new Dictionary<string, IReadOnlyList<string>>();
    private IReadOnlyDictionary<string, float> delayOffsets = new Dictionary<string, float>();
    private int audioId;

    public void Wake()
    {
    }

    public void Start()
    {
        // Without a store nothing is loaded either, so later plays find no clip.
        if (!HasStore(nameof(Start)))
        {
            return;
        }

        player.MusicMuted = persistenceService.GetBool(AudioServiceConsts.PERSISTENCY__MUSIC_MUTED);
        player.EffectsMuted = persistenceService.GetBool(AudioServiceConsts.PERSISTENCY__EFFECTS_MUTED);
        IReadOnlyDictionary<string, string> none = new Dictionary<string, string>();
        var paths = Read(AudioServiceConsts.Context.CLIPS, "audio data list", none);
        audioGroups = Read(AudioServiceConsts.Context.GROUPS, "audio group list", audioGroups);
        delayOffsets = Read(AudioServiceConsts.Context.DELAYS, "delay offset dictionary", delayOffsets);
        foreach (var (key, path) in paths)
        {
            // A path that gives no clip leaves its key out, and the fault is then reported
            // whenever that key is played.
            if (player.Load(path) is { } clip)
            {
                audioClips[key] = clip;
            }

            logger.Info(key + " " + path);
        }
    }

    public void Destroy()
    {
    }

    public bool PlayMusic(string key, float volume = 1f, float pitch = 1f)
    {
        if (FindClip(key, nameof(PlayMusic)) is not { } clip)
        {
            return false;
        }

        player.PlayMusic(clip, volume, pitch);
        return true;
    }

    public bool StopMusic()
    {
        player.StopMusic();
        return true;
    }

    /// <summary>
    /// The value of the assignment is the result, so this returns true.
    /// </summary>
    public bool PauseMusic() => player.MusicPaused = true;

    public bool UnPauseMusic()
    {
        player.MusicPaused = false;
        return true;
    }

    public bool MuteMusic(bool muted)
    {
        // Refuses before touching the player, so that the sound heard and the saved switch do not
        // drift apart.
        if (!HasStore(nameof(MuteMusic)))
        {
            return false;
        }

        player.MusicMuted = muted;
        persistenceService.SetBool(AudioServiceConsts.PERSISTENCY__MUSIC_MUTED, muted, flush: true);
        return true;
    }

    public bool MuteEffects(bool muted)
    {
        if (!HasStore(nameof(MuteEffects)))
        {
            return false;
        }

        player.EffectsMuted = muted;
        persistenceService.SetBool(AudioServiceConsts.PERSISTENCY__EFFECTS_MUTED, muted, flush: true);
        return true;
    }

    public bool IsMusicMuted() => player.MusicMuted;

    public bool IsEffectsMuted() => player.EffectsMuted;

    public bool IsMusicPlaying() => player.IsMusicPlaying;

    public bool PlayEffect(string key, float volume = 1f, float pitch = 1f)
    {
        // The order matters: while effects are muted an unknown key is not reported, and the
        // interval is checked only for a clip that exists.
        if (player.EffectsMuted || FindClip(key, nameof(PlayEffect)) is not { } clip || IsTooEarly(key))
        {
            return false;
        }

        player.Play(clip, volume, pitch);
        // Written only after a real play, so refused attempts do not prolong the wait. With an
        // interval of 0.5 and a play at 5.0, calls up to and including 5.5 are refused and one at
        // 5.6 is heard.
        effectTime[key] = Stage.Current.Clock.Time;
        return true;
    }

    /// <summary>Any clip of the group but the one heard last.</summary>
    public bool PlayRandomEffectFromGroup(string group, float volume = 1f, float pitch = 1f)
    {
        if (FindGroup(group, nameof(PlayRandomEffectFromGroup)) is not { } keys)
        {
            return false;
        }

        // From one after the last up to one before it, round the list.
        var index = lastOfGroup.TryGetValue(group, out var last) && keys.Count > 1
            ? (last + RandomSource.Shared.Int(1, keys.Count)) % keys.Count
            : RandomSource.Shared.Int(0, keys.Count);
        // Remembered for the next draw. With 4 clips and 3 as the last index, drawing 1, 2 or 3
        // gives 4, 5 or 6, which modulo 4 is 0, 1 or 2 and so not 3 again. A group of one clip
        // repeats it.
        lastOfGroup[group] = index;
        return PlayEffectFromGroup(group, index, volume, pitch);
    }

    /// <summary>
    /// The index counts from 0 in the group's list and must be below its length.
    /// </summary>
    public bool PlayEffectFromGroup(string group, int index, float volume = 1f, float pitch = 1f)
    {
        if (player.EffectsMuted || FindGroup(group, nameof(PlayEffectFromGroup)) is not { } keys || IsTooEarly(group))
        {
            return false;
        }

        // The clip's own interval is checked here as well, in addition to the one of the group.
        PlayEffect(keys[index], volume, pitch);
        effectTime[group] = Stage.Current.Clock.Time;
        return true;
    }

    /// <summary>
    /// Unlike PlayEffect this neither asks whether effects are muted nor looks at intervals. The
    /// numbers returned begin at 1, so -1 cannot be mistaken for a loop.
    /// </summary>
    public int PlayLoopingEffect(string key, float volume = 1f, float pitch = 1f)
    {
        if (FindClip(key, nameof(PlayLoopingEffect)) is not { } clip)
        {
            return -1;
        }

        if (!loopingEffects.TryGetValue(key, out var looping))
        {
            loopingEffects.Add(key, looping = new LoopingAudio());
        }

        // One voice is kept for each key: a further start ends the running loop and begins it anew
        // with the new volume and pitch, while Count remembers how many stops are needed.
        player.Stop(looping.Voice);
        looping.Voice = player.Play(clip, volume, pitch, loop: true);
        looping.Count++;
        return ++audioId;
    }

    public bool StopLoopingEffect(string key, int audioId)
    {
        // False only for a key that was never started; true does not mean that the sound has
        // ended. After two starts the first stop lowers the count from 2 to 1 and the loop goes
        // on, and the second silences it.
        if (!loopingEffects.TryGetValue(key, out var looping))
        {
            return false;
        }

        // Stopping once too often must not count against the next start.
        looping.Count = Math.Max(looping.Count - 1, 0);
        if (looping.Count == 0)
        {
            player.Stop(looping.Voice);
        }

        return true;
    }

    private static T Read<T>(string key, string description, T fallback) where T : class
    {
        // The type test covers a missing value and one of the wrong type alike; both are reported
        // and replaced by the fallback.
        if (Context.GetInstance().GetData(AudioServiceConsts.Context.NAME, key) is T value)
        {
            return value;
        }

        ErrorReporting.RecordException("Context error", "Context has not been initialised with " + description);
        return fallback;
    }

    /// <summary>The registry brings the store; whoever makes the service by hand may have forgotten it.</summary>
    [MemberNotNullWhen(true, nameof(persistenceService))]
    private bool HasStore(string operation)
    {
        if (persistenceService is not null)
        {
            return true;
        }

        ErrorReporting.RecordException("Service did not work", $"Service dependency did not work ({operation})");
        return false;
    }

    /// <summary>
    /// The operation is the name of the calling method and serves only the report. As it is part of
    /// the message, the same missing key is counted separately for each method.
    /// </summary>
    private SoundClip? FindClip(string key, string operation)
    {
        if (audioClips.TryGetValue(key, out var clip))
        {
            return clip;
        }

        ErrorReporting.RecordException("Audio Key", $"Audio Clips does not contain a clip with the key : {key} ({operation})");
        return null;
    }

    private IReadOnlyList<string>? FindGroup(string group, string operation)
    {
        if (audioGroups.TryGetValue(group, out var keys))
        {
            return keys;
        }

        ErrorReporting.RecordException("Audio Key", $"Audio Groups does not contain a clip with the key : {group} ({operation})");
        return null;
    }

    /// <summary>An interval of 0 allows one play a frame; a key without interval is never too early.</summary>
    private bool IsTooEarly(string key) =>
        delayOffsets.TryGetValue(key, out var interval) && effectTime.TryGetValue(key, out var last)
        && Stage.Current.Clock.Time - last <= interval;

    private sealed class LoopingAudio
    {
        /// <summary>
        /// Changes with every start, so a stop reaches the latest voice.
        /// </summary>
        public Voice Voice { get; set; }

        /// <summary>How many starts have not been taken back.</summary>
        public int Count { get; set; }
    }
}
