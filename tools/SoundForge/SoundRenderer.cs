using Quorvel.SoundForge.Checks;
using Quorvel.SoundForge.Mastering;
using Quorvel.SoundForge.Patches;
using Quorvel.SoundForge.Scores;
using Quorvel.SoundForge.Synthesis;
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge;

/// <summary>Makes the sound that a section describes.</summary>
public sealed class SoundRenderer(IReadOnlyDictionary<string, Section> sections)
{
    /// <summary>Longer than any effect with its room.</summary>
    private const int EffectSeconds = 8;

    private readonly Instruments instruments = new(sections);

    public Sound Render(Section section)
    {
        var settings = section.Settings();
        var lufs = settings.Number("lufs", -20);
        var room = settings.Number("room", .15f);
        var roomSeconds = settings.Number("rt", 1);
        var air = settings.Number("air", 0);
        var loop = settings.Number("loop", 0);
        settings.Number("vary", 0);

        if (section.IsScore)
        {
            var score = new ScoreReader(sections).Read(section);
            foreach (var key in new[] { "bpm", "hum", "from" })
                settings.Text(key);
            settings.RefuseOthers();
            var length = (int)(score.Seconds * Mix.Rate);
            var music = new Mix(length + (int)(Master.TailSeconds * Mix.Rate));
            var lines = new ScorePlayer(score, section.Name, instruments).Play(room);
            if (Harmony.Find(lines).FirstOrDefault() is { } clash)
                throw section.Heading.Error(clash);
            Play(lines, music, roomSeconds, air);
            var (left, right) = Master.FoldTail(music, length);
            return Master.Finish(left, right, lufs, isMusic: true, loops: true);
        }

        settings.RefuseOthers();
        var effect = new Mix(EffectSeconds * Mix.Rate);
        Play(new EffectReader(instruments).Read(section, room), effect, roomSeconds, air);
        if (loop == 0)
            return Master.Finish(effect.Left, effect.Right, lufs, isMusic: false, loops: false);
        var (loopLeft, loopRight) = Master.CutLoop(effect, (int)(loop * Mix.Rate));
        return Master.Finish(loopLeft, loopRight, lufs, isMusic: false, loops: true);
    }

    private static void Play(List<Line> lines, Mix mix, float roomSeconds, float air)
    {
        var renderer = new ToneRenderer();
        foreach (var line in lines)
            renderer.Render(line, mix);
        Room.AddTo(mix, roomSeconds);
        Master.Tone(mix, air);
    }
}
