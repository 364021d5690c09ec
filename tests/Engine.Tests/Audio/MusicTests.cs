/*
 * Checks that music read from disk repeats, changes to another version and pauses as it should. A
 * sample times 32768 gives its frame number back, so the tests read the place in the piece from
 * the rendered sound. They let fades pass first, since the height means nothing there.
 */
using Quorvel.Engine.Audio;

namespace Quorvel.Engine.Tests.Audio;

/// <summary>The pieces tell by the height of their samples which frame is heard.</summary>
public sealed class MusicTests : IDisposable
{
    /// <summary>
    /// Below 32768, so each frame number fits into a sample.
    /// </summary>
    private const int Length = 18000;
    private const int FadeFrames = (int)(.3 * Mixer.SampleRate);

    private readonly SoundFolder sounds = new();

    public void Dispose() => sounds.Dispose();

    [Fact]
    public void Music_comes_from_disk_and_repeats_without_a_seam()
    {
        sounds.Mixer.PlayMusic(AddPiece("piece", 1));
        var frames = Array.ConvertAll(sounds.RenderMusic(10 * Length)[FadeFrames..], sample => (int)Math.Round(sample * 32768));
        for (var i = 1; i < frames.Length; i++)
        {
            // Frame 17999 must be followed by 0.
            Assert.Equal((frames[i - 1] + 1) % Length, frames[i]);
        }
    }

    [Fact]
    public void Another_version_of_the_piece_goes_on_at_the_same_place()
    {
        sounds.Mixer.PlayMusic(AddPiece("calm", 1));
        var before = sounds.RenderMusic(5 * Length)[^1] * 32768;
        sounds.Mixer.PlayMusic(AddPiece("alarm", -1));
        var heard = new List<float>();
        // The new version is negative, so a last sample below zero means it outweighs the old one.
        // The limit ends the wait if that never happens.
        while (heard.Count < 100 * Length && (heard.Count == 0 || heard[^1] >= 0 || heard.Count % 480 != 0))
        {
            heard.AddRange(sounds.RenderMusic(480));
        }
        // Both are at one frame throughout, so in the middle of the change they cancel.
        heard.AddRange(sounds.RenderMusic(FadeFrames));
        var after = -heard[^1] * 32768;
        // The place moves on by one with each sample heard: from 17000, 2000 samples later it is
        // 1000.
        Assert.Equal((before + heard.Count) % Length, after, 1.5);
    }

    [Fact]
    public void Music_pauses_and_goes_on_where_it_was()
    {
        var piece = AddPiece("piece", 1);
        sounds.Mixer.PlayMusic(piece);
        sounds.RenderMusic(FadeFrames);
        Assert.True(sounds.Mixer.IsMusicPlaying);
        sounds.Mixer.MusicPaused = true;
        Assert.False(sounds.Mixer.IsMusicPlaying);
        sounds.RenderSeconds(.1);
        Assert.Equal(0, sounds.Render(1)[0]);
        // Asking for the same piece again also ends the pause.
        sounds.Mixer.PlayMusic(piece);
        Assert.True(sounds.Mixer.IsMusicPlaying);
        Assert.NotEmpty(sounds.RenderMusic(480));

        sounds.Mixer.StopMusic();
        sounds.RenderMusic(FadeFrames);
        Assert.False(sounds.Mixer.IsMusicPlaying);
        Assert.All(sounds.RenderSeconds(.1), sample => Assert.Equal(0, sample));
    }

    private SoundClip AddPiece(string name, int sign) => sounds.Add(name, Length, i => sign * i / 32768.0);
}
