/*
 * Turns a section into a finished sound, by one path for scores and another for effects. Both read
 * options and notes, let Play lay the notes, the room and the tone shaping into a Mix, and pass
 * the result to Master.Finish. A score is rendered beyond its length and its tail folded in; an
 * effect either rings out or, when a loop is set, is cut from a longer render.
 */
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
    private readonly Instruments instruments = new(sections);

    public Sound Render(Section section) => section.IsScore ? RenderMusic(section) : RenderEffect(section);

    private Sound RenderMusic(Section section)
    {
        var options = new Options(section);
        var score = new ScoreReader(sections).Read(section);
        var lines = new ScorePlayer(score, section.Name, instruments).Play(options.Room);
        // Only the first clash is reported, and before the rendering starts.
        if (Harmony.Find(lines).FirstOrDefault() is { } clash)
        {
            throw section.Heading.Error(clash);
        }

        var length = (int)(score.Seconds * Mix.Rate);
        // The extra tail gives the last notes and the room space to fade before FoldTail gets the
        // mix.
        var mix = Play(lines, length + (int)(Master.TailSeconds * Mix.Rate), options);
        var (left, right) = Master.FoldTail(mix, length);
        return Master.Finish(left, right, options.Loudness, isMusic: true, loops: true);
    }

    private Sound RenderEffect(Section section)
    {
        var options = new Options(section);
        var lines = new EffectReader(instruments).Read(section, options.Room);
        // The room falls by 60 dB in its time; a little more and nothing of it is left.
        var seconds = ToneRenderer.End(lines) + 1.5f * options.RoomSeconds;
        if (options.Loop == 0)
        {
            var effect = Play(lines, (int)(seconds * Mix.Rate), options);
            return Master.Finish(effect.Left, effect.Right, options.Loudness, isMusic: false, loops: false);
        }

        // The mix must hold the loop and two settle times on top. Notes ending at 2 s with an rt
        // of 1 give 3.5 s.
        if (seconds < options.Loop + 2 * Master.SettleSeconds)
        {
            throw section.Heading.Error($"its notes are too short for a loop of {options.Loop} s");
        }

        var mix = Play(lines, (int)(seconds * Mix.Rate), options);
        var (left, right) = Master.CutLoop(mix, (int)(options.Loop * Mix.Rate));
        return Master.Finish(left, right, options.Loudness, isMusic: false, loops: true);
    }

    private static Mix Play(List<Line> lines, int length, Options options)
    {
        var mix = new Mix(length);
        var renderer = new ToneRenderer();
        foreach (var line in lines)
        {
            renderer.Render(line, mix);
        }

        // The room reads what every line has sent, so it comes after the last line; Tone then
        // works on dry sound and room together.
        Room.AddTo(mix, options.RoomSeconds);
        Master.Tone(mix, options.Air);
        return mix;
    }

    /// <summary>What stands behind the name of a sound.</summary>
    private sealed class Options
    {
        public Options(Section section)
        {
            var settings = section.Settings();
            Loudness = settings.Number("lufs", 0);
            Room = settings.Number("room", .15f);
            RoomSeconds = settings.Number("rt", 1);
            Air = settings.Number("air", 0);
            Loop = settings.Number("loop", 0);
            // Read by the game, and by the reader of scores.
            foreach (var key in section.IsScore ? new[] { "bpm", "hum", "from" } : ["vary"])
            {
                settings.Text(key);
            }

            settings.RefuseOthers();
        }

        public float Loudness { get; }
        public float Room { get; }
        public float RoomSeconds { get; }
        public float Air { get; }
        public float Loop { get; }
    }
}
