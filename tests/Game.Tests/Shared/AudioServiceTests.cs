/*
 * Tests the AudioService against a silent player that notes which clips it was asked to play.
 * Start builds stage, contexts, player and services anew, and is called again within a test to
 * stand for a second run of the game. Only the stored settings and the list of played clips
 * outlive it. Time passes only when a test steps the stage, so intervals can be checked exactly.
 */
using Quorvel.Engine.Audio;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Shared;

public sealed class AudioServiceTests : IDisposable
{
    private const string Clip = Constants.Audio.Clip.MINION_HARVESTING_1;

    private readonly StoredSettings settings = new();
    private readonly List<string> played = [];
    private IAudioService audio = null!;
    private SilentSoundPlayer player = null!;

    public AudioServiceTests() => Start();

    public void Dispose()
    {
        ServiceLocator.Reset();
        Context.Destroy();
    }

    [Fact]
    public void A_clip_with_an_interval_waits_for_it_in_game_time()
    {
        Assert.True(audio.PlayEffect(Clip));
        // Refused after half a second and allowed after a whole one; "tap" has no interval and may
        // sound twice at once.
        Stage.Current.Step(0.5f);
        Assert.False(audio.PlayEffect(Clip));
        Assert.True(audio.PlayEffect("tap"));
        Assert.True(audio.PlayEffect("tap"));
        Stage.Current.Step(0.5f);
        Assert.True(audio.PlayEffect(Clip));
    }

    [Fact]
    public void A_group_plays_one_of_its_clips_and_keeps_its_own_interval()
    {
        Assert.True(audio.PlayRandomEffectFromGroup(Constants.Audio.Group.DRONE_ATTACK));
        Assert.False(audio.PlayRandomEffectFromGroup(Constants.Audio.Group.DRONE_ATTACK));
        // Single also shows that the refused call made no sound.
        Assert.Contains(Assert.Single(played), Constants.Audio.Group.DRONE_ATTACK_LIST);
        Assert.False(audio.PlayRandomEffectFromGroup("no such group"));
    }

    [Fact]
    public void A_loop_goes_on_until_it_was_stopped_as_often_as_it_was_started()
    {
        var voice = new Voice(1);
        audio.PlayLoopingEffect(Clip);
        audio.StopLoopingEffect(Clip, 0);
        // One stop too many. It must not be held against later starts: the two below still need
        // two stops.
        audio.StopLoopingEffect(Clip, 0);
        Assert.False(player.IsPlaying(voice));

        audio.PlayLoopingEffect(Clip);
        audio.PlayLoopingEffect(Clip);
        audio.StopLoopingEffect(Clip, 0);
        Assert.True(player.IsPlaying(new Voice(3)));
        audio.StopLoopingEffect(Clip, 0);
        Assert.False(player.IsPlaying(new Voice(3)));
    }

    [Fact]
    public void The_switches_are_remembered_and_muted_effects_do_not_start()
    {
        audio.MuteEffects(true);
        // A new service on the same settings, so the mute can only come from what was stored.
        Start();

        Assert.True(audio.IsEffectsMuted());
        Assert.False(audio.IsMusicMuted());
        Assert.False(audio.PlayEffect(Clip));
        audio.MuteEffects(false);
        Assert.True(audio.PlayEffect(Clip));
    }

    private void Start()
    {
        // Clears what the last run left in the static locator and contexts; the constructor comes
        // through here too, before anything was set up.
        Dispose();
        Stage.Current = new Stage();
        ContextInitializer.Initialize();
        player = new SilentSoundPlayer();
        player.Played += (clip, _, _) => played.Add(clip.Path);
        audio = new AudioService(player);
        // The order is kept: persistency comes before audio, whose switches are stored through it.
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(settings)),
            [typeof(IAudioService)] = audio,
        });
    }
}
