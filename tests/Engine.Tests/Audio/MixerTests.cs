/*
 * Checks what a Mixer renders, sample by sample, against values worked out by hand. Each test
 * writes simple clips into its own SoundFolder, plays them and pulls the sound through Render, so
 * time passes for the mixer by the frames rendered and not by the clock. Constant clips show
 * loudness, ramps show the place in the clip, and Steepest finds clicks.
 */
using Quorvel.Engine.Audio;

namespace Quorvel.Engine.Tests.Audio;

public sealed class MixerTests : IDisposable
{
    private const int Rate = Mixer.SampleRate;

    private readonly SoundFolder sounds = new();

    private Mixer Mixer => sounds.Mixer;

    public void Dispose() => sounds.Dispose();

    [Theory]
    [InlineData(1, 1000)]
    [InlineData(1.5, 1500)]
    [InlineData(.7, 700)]
    public void Pitch_moves_a_tone_and_adds_nothing_to_it(float pitch, double expectedHertz)
    {
        var clip = sounds.Add("tone", Rate, i => .3 * Math.Sin(2 * Math.PI * 1000 * i / Rate));
        Mixer.Play(clip, pitch: pitch);
        var heard = sounds.RenderSeconds(.5);

        // What is left when the expected tone is taken away.
        var turn = 2 * Math.PI * expectedHertz / Rate;
        // The phase of the tone is unknown, so it is fitted with a sine and a cosine. Their
        // squares average one half, so the sums over 14400 samples are divided by 7200 to give
        // amplitudes.
        double sine = 0, cosine = 0;
        for (var i = 4800; i < 19200; i++)
        {
            sine += heard[i] * Math.Sin(turn * i) / 7200;
            cosine += heard[i] * Math.Cos(turn * i) / 7200;
        }

        var rest = Enumerable.Range(4800, 14400).Max(i => Math.Abs(heard[i] - sine * Math.Sin(turn * i) - cosine * Math.Cos(turn * i)));
        Assert.Equal(.3, Math.Sqrt(sine * sine + cosine * cosine), .001);
        Assert.True(rest < .0003, $"{rest} remains");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.3)]
    public void A_loop_has_no_seam_and_plays_until_stopped(float pitch)
    {
        // 480 frames hold exactly 10 turns of 48, so the end meets the beginning.
        var clip = sounds.Add("hum", 480, i => .3 * Math.Sin(2 * Math.PI * i / 48));
        var voice = Mixer.Play(clip, pitch: pitch, loop: true);
        var heard = sounds.RenderSeconds(.5);
        // The steepest slope of the sine itself, about .039 per sample at pitch 1; a seam would go
        // beyond it.
        var steepest = .3 * 2 * Math.PI / 48 * pitch;
        Assert.True(Steepest(heard) < 1.01 * steepest);
        Assert.True(Mixer.IsPlaying(voice));

        Mixer.Stop(voice);
        Assert.False(Mixer.IsPlaying(voice));
        // The voice counts as stopped at once but still fades out, which may add a little to the
        // slope.
        Assert.True(Steepest(sounds.RenderSeconds(.05)) < 1.1 * steepest);
        Assert.All(sounds.RenderSeconds(.05), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void Starts_of_one_clip_within_50_ms_count_as_one()
    {
        var clip = sounds.Add("knock", Rate / 100, _ => .1);
        var other = sounds.Add("tap", Rate / 100, _ => .2);
        Mixer.Play(clip);
        Mixer.Play(clip);
        Mixer.Play(other);
        // One knock and one tap give .1 + .2; a second knock would make it .4.
        Assert.Equal(.3, sounds.RenderSeconds(.04)[10], .001);
        Mixer.Play(clip);
        // 40 ms after the first start the knock is refused. At 60 ms it sounds, so the refused
        // start did not begin a new wait.
        Assert.Equal(0, sounds.RenderSeconds(.02)[10]);
        Mixer.Play(clip);
        Assert.Equal(.1, sounds.RenderSeconds(.02)[10], .001);
    }

    [Fact]
    public void Only_clips_that_say_so_vary_in_pitch()
    {
        // The height tells how far the clip has played, so heard height over expected height is
        // the pitch.
        static double Ramp(int i) => i / 20000.0;
        var tuned = sounds.Add("tuned", 9600, Ramp);
        var untuned = sounds.Add("untuned", 9600, Ramp, "lufs=-30", "vary=4");
        var places = new List<double>();
        for (var i = 0; i < 10; i++)
        {
            Mixer.Play(tuned);
            Assert.Equal(Ramp(4799), sounds.Render(4800)[4799], .0001);
            sounds.Render(4800);
            Mixer.Play(untuned);
            places.Add(sounds.Render(4800)[4799] / Ramp(4799));
            // A clip slowed by 4 percent lasts about 10000 frames instead of 9600, so this lets it
            // end before the next round.
            sounds.Render(9600);
        }

        Assert.All(places, place => Assert.InRange(place, .959, 1.041));
        Assert.True(places.Max() - places.Min() > .005);
    }

    [Fact]
    public void Muting_silences_what_runs_without_a_click_and_without_stopping_it()
    {
        var voice = Mixer.Play(sounds.Add("long", Rate, _ => .3), loop: true);
        sounds.Render(480);
        Mixer.EffectsMuted = true;
        // Cutting .3 off at once would be a step of .3, so the mixer must lower it gradually.
        Assert.True(Steepest(sounds.RenderSeconds(.1)) < .002);
        Assert.Equal(0, sounds.Render(1)[0]);
        Mixer.EffectsMuted = false;
        sounds.RenderSeconds(.1);
        Assert.Equal(.3, sounds.Render(1)[0], .001);

        Mixer.Paused = true;
        sounds.RenderSeconds(.1);
        Assert.Equal(0, sounds.Render(1)[0]);
        Assert.True(Mixer.IsPlaying(voice));
    }

    [Fact]
    public void A_new_effect_is_heard_when_all_voices_are_taken()
    {
        for (var i = 0; i < 100; i++)
        {
            // The names differ because starts of one clip close together would count as one and
            // leave voices free.
            Mixer.Play(sounds.Add($"quiet-{i}", Rate, _ => 0));
            sounds.Render(480);
        }

        Mixer.Play(sounds.Add("tap", Rate, _ => .3));
        Assert.Equal(.3, sounds.Render(480)[100], .001);
    }

    [Fact]
    public void Great_moments_lower_the_music_for_a_while()
    {
        Mixer.PlayMusic(sounds.Add("music", Rate, _ => .3));
        sounds.RenderMusic(Rate / 2);
        // The clip is silent itself, so what is heard later is the music alone.
        Mixer.Play(sounds.Add("won", Rate / 2, _ => 0, "lufs=-15", "vary=0"));
        sounds.RenderSeconds(.06);

        // Where the disk is late, music is silent until it comes.
        var lowered = sounds.RenderSeconds(.5).Where(sample => sample != 0);
        // Lowering by 4 decibels multiplies by about .631, which turns .3 into about .189.
        Assert.All(lowered, sample => Assert.Equal(.3 * Math.Pow(10, -4 / 20.0), sample, .001));
        sounds.RenderSeconds(.9);
        Assert.Equal(.3, sounds.RenderMusic(1)[0], .001);
    }

    [Fact]
    public void Music_is_not_lowered_by_itself_after_half_a_day()
    {
        var ducking = new Ducking();
        // With two samples to a frame, 70 rounds make 2,348,810,240 frames, more than an int can
        // count, so a counter that wraps round would show here.
        var silence = new float[1 << 26];
        for (var i = 0; i < 70; i++)
        {
            ducking.Apply(silence);
        }

        float[] music = [1, 1];
        ducking.Apply(music);
        Assert.Equal([1, 1], music);
    }

    [Fact]
    public void Rendering_allocates_nothing()
    {
        var buffer = new float[2 * Mixer.BufferFrames];
        Mixer.PlayMusic(sounds.Add("music", 20 * Rate, _ => .01));
        for (var i = 0; i < 20; i++)
        {
            Mixer.Play(sounds.Add($"effect-{i}", Rate, _ => .01), pitch: 1 + i * .01f);
        }

        // Brings the music in from disk and gets first-time work done before anything is measured.
        sounds.RenderMusic(Rate / 10);

        // The runtime itself takes some memory now and then, so one quiet round is proof enough.
        var least = long.MaxValue;
        for (var round = 0; round < 3; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 20; i++)
            {
                Mixer.Render(buffer);
            }

            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.Equal(0, least);
    }

    /// <summary>
    /// The largest jump between neighbours. It needs at least two samples, as Max throws on an
    /// empty sequence.
    /// </summary>
    private static double Steepest(float[] samples) => samples.Zip(samples.Skip(1), (a, b) => Math.Abs(a - b)).Max();
}
