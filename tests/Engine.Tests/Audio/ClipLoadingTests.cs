/*
 * Checks how a mixer finds clips on disk, and that a missing, unreadable or damaged file leads to
 * a line in the log instead of an exception. The log capture is declared before the folder, so it
 * is disposed after it.
 */
using Quorvel.Engine.Audio;

namespace Quorvel.Engine.Tests.Audio;

/// <summary>
/// Tests of one collection don't run side by side, so their captures don't meet.
/// </summary>
[Collection("Engine log")]
public class ClipLoadingTests
{
    [Fact]
    public void Clips_are_found_by_their_whole_name()
    {
        using var log = new EngineLogCapture();
        using var sounds = new SoundFolder();
        var clip = sounds.Add("Sounds/Shop/Purchased.Gold", 10, _ => 0);
        Assert.Same(clip, sounds.Mixer.Load("Sounds/Shop/Purchased.Gold"));
        // The part after the dot belongs to the name and is no extension to drop; only this failed
        // search is logged.
        Assert.Null(sounds.Mixer.Load("Sounds/Shop/Purchased"));
        Assert.Single(log.Lines);
    }

    [Fact]
    public void A_file_that_was_locked_away_stays_silent()
    {
        using var log = new EngineLogCapture();
        using var sounds = new SoundFolder();
        var music = sounds.Add("music", 11 * Mixer.SampleRate, _ => .1);

        // Opening a folder fails as opening a forbidden file does, also for an administrator.
        File.Delete(sounds.PathOf("music"));
        Directory.CreateDirectory(sounds.PathOf("music"));
        sounds.Mixer.Play(music);
        sounds.Mixer.PlayMusic(music);
        // One line for the effect and one for the music, waited for because they may come late.
        Assert.True(SpinWait.SpinUntil(() => log.Lines.Count == 2, 10_000));
    }

    [Theory]
    [InlineData("")]
    [InlineData("RIFF1234WAVEfmt ")]
    [InlineData("fLaC\u0000\u007f\u007f\u007f")]
    [InlineData("fLaC\u007f\u0000\u0000\u0000")]
    public void A_damaged_file_is_reported_and_left_out(string content)
    {
        using var log = new EngineLogCapture();
        using var sounds = new SoundFolder();
        File.WriteAllText(sounds.PathOf("damaged"), content);
        Assert.Null(sounds.Mixer.Load("damaged"));
        Assert.Single(log.Lines);
    }
}
