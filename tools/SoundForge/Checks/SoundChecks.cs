/*
 * Judges a rendered sound and returns its findings, none if it passes. Find first turns away
 * samples that are no numbers, since comparisons with them would be false and hide faults. Level
 * then applies to all sounds, Seam to loops, Ends to those that stop, and MusicBalance to scores.
 * The measurements share the small helpers at the end, which work on whole channels and need at
 * least one sample.
 */
using Quorvel.SoundForge.Mastering;
using Quorvel.SoundForge.Synthesis;
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Checks;

/// <summary>What every sound must keep to, whatever it sounds like. Each finding is a sentence for the sound's author.</summary>
public static class SoundChecks
{
    /// <summary>Longest durations by the beginning of the name; the first that fits counts.</summary>
    private static readonly (string Name, float Seconds)[] Longest =
    [
        ("Camp/UI/", .6f),
        ("Drone/Enemies/Walk", .4f), ("Drone/Enemies/Run", .4f),
        ("Drone/Enemies/Shooting", .7f), ("Drone/Drone/Attack", .7f),
        ("Camp/Objects/Object-", .8f), ("Camp/Objects/O-Generator", .8f), ("Camp/General/Bubble", .8f),
        ("Camp/General/XP", .8f), ("Camp/General/Gold", .8f),
        ("Camp/Minions/", 1),
        ("Camp/Objects/On-Merge", 1.6f),
        ("Drone/Level/Won", 3.3f), ("Drone/Level/Lost", 3.3f),
        ("Camp/General/New-Area", 3.3f), ("Camp/General/Fog", 3.3f),
        ("", 2.6f),
    ];

    /// <summary>Sounds that may rise slowly. All others answer an action at once.</summary>
    private static readonly string[] SlowStarts =
        ["Camp/General/Fog-Dissipating", "Drone/Enemies/Revived", "Drone/Drone/Start", "Camp/Minions/Minion-Harvesting-1"];

    public static IEnumerable<string> Find(Section section, Sound sound)
    {
        // One NaN or infinity carries through to the sum, so a single test covers all samples.
        if (!float.IsFinite(sound.Left.Sum() + sound.Right.Sum()))
        {
            return ["it holds samples that are no numbers"];
        }

        var settings = section.Settings();
        var lufs = settings.Number("lufs", 0);
        // A score counts as a loop even without the setting, so its seam is checked and its length
        // is not.
        var loops = section.IsScore || settings.Has("loop");
        return [.. Level(sound, lufs, section.IsScore), .. loops ? Seam(sound) : Ends(sound, section.Name),
            .. section.IsScore ? MusicBalance.Find(sound) : []];
    }

    private static IEnumerable<string> Level(Sound sound, float lufs, bool isMusic)
    {
        // Full scale is 0 dB, so -1.4 dB is a level of about .85.
        var peak = Decibels(Peak(sound));
        if (peak > -1.4f)
        {
            yield return $"its peak is {peak:0.0} dB, more than -1.4";
        }

        if (Decibels(sound.LoudestBeforeLimiter) is var before and > 1.5f)
        {
            yield return $"the limiter gets {before:0.0} dB, more than 1.5";
        }

        if (Math.Max(Math.Abs(sound.Left.Average()), Math.Abs(sound.Right.Average())) >= .001f)
        {
            yield return "its mean is not 0";
        }

        // Music is judged by its loudness as a whole, other sounds by their loudest part. The two
        // comparisons below must use the same measure, or the differences would mean nothing.
        var loudness = Measure(sound.Left, sound.Right, isMusic);
        if (Math.Abs(loudness - lufs) > .7f)
        {
            yield return $"it has {loudness:0.0} LUFS in place of {lufs}";
        }

        // The loss is the difference of two loudnesses: -16 LUFS in full and -22 without the bass
        // lose 6 dB, which is reported.
        if (loudness - Measure(HighPass(sound.Left), HighPass(sound.Right), isMusic) is var bass and > 5)
        {
            yield return $"small speakers, without what is under 200 Hz, lose {bass:0.0} dB of it, more than 5";
        }

        var mono = sound.ToMono();
        // The mix goes in as both channels, so that it is measured like the stereo sound. What is
        // opposite in left and right cancels out in it and shows as a loss.
        if (loudness - Measure(mono, mono, isMusic) is var width and > 3)
        {
            yield return $"in mono it loses {width:0.0} dB, more than 3";
        }
    }

    private static IEnumerable<string> Ends(Sound sound, string name)
    {
        var seconds = (float)sound.Length / Mix.Rate;
        // The empty name at the end of the table fits everything, so First finds an entry; special
        // names must stand before it.
        var longest = Longest.First(entry => name.StartsWith(entry.Name, StringComparison.Ordinal)).Seconds;
        if (seconds > longest)
        {
            yield return $"it lasts {seconds:0.00} s, more than {longest}";
        }

        // A twentieth of the peak, 26 dB under it, counts as heard. The peak itself reaches that,
        // so the search below finds a place.
        var audible = .05f * Peak(sound);
        var start = Enumerable.Range(0, sound.Length).First(i => Math.Max(Math.Abs(sound.Left[i]), Math.Abs(sound.Right[i])) >= audible);
        var allowed = SlowStarts.Contains(name) ? 60 : 12;
        if (1000f * start / Mix.Rate is var late && late > allowed)
        {
            yield return $"it is heard after {late:0} ms, later than {allowed}";
        }

        // The last 5 ms must have faded below .0005, about -66 dB. A sound shorter than that is
        // reported before the slices could fail.
        var ending = sound.Length - Mix.Rate / 200;
        if (ending < 0 || Math.Max(Highest(sound.Left[ending..]), Highest(sound.Right[ending..])) >= .0005f)
        {
            yield return "its end is cut off";
        }
    }

    /// <summary>A click where the loop closes shows as a bend that is sharper than those around it.</summary>
    private static IEnumerable<string> Seam(Sound sound)
    {
        foreach (var samples in new[] { sound.Left, sound.Right })
        {
            // Wraps around the join, so that -1 is the last sample. It wraps once below zero, so a
            // loop must last longer than a quarter of a second.
            float At(int i) => samples[(i + samples.Length) % samples.Length];
            float Bend(int i) => Math.Abs(At(i - 1) - 2 * At(i) + At(i + 1));

            var around = Enumerable.Range(-Mix.Rate / 4, Mix.Rate / 2).Select(Bend).Order().ToArray();
            // The bends at the last and first sample are held against the 99.9th percentile of
            // those within a quarter of a second on both sides, so a rough sound may bend more at
            // its seam than a smooth one.
            if (Math.Max(Bend(-1), Bend(0)) > around[(int)(.999f * around.Length)])
            {
                yield return "it clicks where the loop closes";
            }
        }
    }

    private static float Measure(float[] left, float[] right, bool isMusic)
    {
        var loudness = new Loudness(left, right);
        return isMusic ? loudness.Whole : loudness.Loudest;
    }

    private static float[] HighPass(float[] samples)
    {
        // The filter works in place, so it gets a copy; the sound itself is still needed for the
        // other checks.
        var result = samples.ToArray();
        var filter = new StateVariableFilter(FilterKind.High, .7f);
        filter.Tune(200);
        filter.Run(result);
        return result;
    }

    private static float Peak(Sound sound) => Math.Max(Highest(sound.Left), Highest(sound.Right));

    private static float Highest(float[] samples) => Math.Max(samples.Max(), -samples.Min());

    /// <summary>
    /// Levels are amplitudes, hence 20: a half is about -6 dB, and silence gives minus infinity,
    /// which exceeds no upper limit.
    /// </summary>
    private static float Decibels(float level) => 20 * MathF.Log10(level);
}
