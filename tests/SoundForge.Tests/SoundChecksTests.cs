/*
 * Makes a sine tone, spoils it in one chosen way, masters it and looks for the matching finding of
 * SoundChecks. Rows without a finding prove that a good tone passes, both as a single sound and as
 * a loop.
 */
using Quorvel.SoundForge.Checks;
using Quorvel.SoundForge.Mastering;
using Quorvel.SoundForge.Synthesis;

namespace Quorvel.SoundForge.Tests;

public class SoundChecksTests
{
    [Theory]
    [InlineData("lufs=-20", "", null)]
    [InlineData("lufs=-22", "", "LUFS")]
    [InlineData("lufs=-20", "cut", "cut off")]
    [InlineData("lufs=-20", "late", "heard after")]
    [InlineData("lufs=-20", "long", "lasts")]
    [InlineData("lufs=-20", "offset", "mean")]
    [InlineData("lufs=-20", "bass", "small speakers")]
    [InlineData("lufs=-20", "opposite", "mono")]
    [InlineData("lufs=-20", "broken", "no numbers")]
    [InlineData("lufs=-20 loop=1", "", null)]
    [InlineData("lufs=-20 loop=1", "cut", "clicks")]
    public void Faults_are_found(string options, string fault, string? finding)
    {
        // Only the name and options of this section count; the samples are made below and not
        // rendered from its text.
        var section = SoundText.Read($"[Camp/UI/Tap] {options}\nsine n=A4").Values.Single();
        var loops = options.Contains("loop");
        var seconds = fault == "long" ? 1 : .5;
        var hertz = fault == "bass" ? 60 : 440;
        // Half a second of 440 Hz is 220 whole cycles, so a loop closes smoothly. Thirty samples
        // fewer end it inside a cycle.
        var tone = new float[(int)(seconds * Mix.Rate) - (fault == "cut" ? 30 : 0)];
        for (var i = 0; i < tone.Length; i++)
        {
            // Fades evenly to silence, with half the level at the middle; loops and cut tones keep
            // their full level to the end.
            var level = loops || fault == "cut" ? 1 : 1 - (double)i / tone.Length;
            tone[i] = (float)(.2 * level * Math.Sin(2 * Math.PI * hertz * i / Mix.Rate)) + (fault == "offset" ? .002f : 0);
        }

        if (fault == "late")
        {
            tone.AsSpan(0, Mix.Rate / 50).Clear();
        }

        if (fault == "broken")
        {
            tone[100] = float.NaN;
        }

        // The inverted side cancels the other one when both are added up.
        var other = fault == "opposite" ? Array.ConvertAll(tone, sample => -sample) : tone;

        // The target stays -20 in all cases, so a section that asks for -22 gets a sound that
        // misses its loudness.
        var sound = Master.Finish([.. tone], [.. other], -20, isMusic: false, loops: loops || fault == "cut");
        var findings = SoundChecks.Find(section, sound).ToArray();
        if (finding == null)
        {
            Assert.Empty(findings);
        }
        else
        {
            // Other findings may come along, as one fault can cause several.
            Assert.Contains(findings, text => text.Contains(finding));
        }
    }
}
