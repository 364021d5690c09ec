/*
 * Turns the text of one group into a TutorialSource, with the indent deciding what a line belongs
 * to. Lines at the margin set the group or open a step or a when; indented lines go to the when
 * that is open, else to the current step. The fields carry this state from line to line, so each
 * Read uses a reader of its own. The lines of a when are only stored here, and TutorialCompiler
 * gives them their meaning.
 */
namespace Quorvel.Shadeforge;

/// <summary>Reads the file of a group line by line.</summary>
public sealed class TutorialSourceReader
{
    private readonly TutorialSource source;
    private TutorialStepSource? step;
    private TutorialSource.When? when;
    private int number;
    private bool isSaying;

    private TutorialSourceReader(string file) => source = new TutorialSource { File = file };

    public static TutorialSource Read(string file, string text)
    {
        var reader = new TutorialSourceReader(file);
        foreach (var line in text.ReplaceLineEndings("\n").Split('\n'))
        {
            // Empty lines count too, so that faults name the line as an editor shows it.
            reader.number++;
            if (!string.IsNullOrWhiteSpace(line))
            {
                reader.Read(line.Trim(), indent: line.Length - line.TrimStart().Length);
            }
        }

        return string.IsNullOrEmpty(reader.source.Id) ? throw reader.Fault("The file has no group.") : reader.source;
    }

    private void Read(string line, int indent)
    {
        // Further lines of the paper stand below its first words.
        if (isSaying && indent > 2)
        {
            // A step is surely there: isSaying is set only inside one, and a line at the margin
            // clears it. Below '  say Hello', a line with an indent of 6 is added, while one with
            // 2 is a new word.
            step!.Say.Add(line);
            return;
        }

        isSaying = false;
        if (indent > 0)
        {
            ReadInside(line);
            return;
        }

        // Each line at the margin closes the open when, but the step stays until the next 'step'.
        // The whens of the group must therefore stand before its first step.
        var (word, rest) = Split(line);
        (step, when) = (word == "step" ? new TutorialStepSource(number, rest) : step, null);
        switch (word)
        {
            case "off": source.IsOff = true; break;
            case "group": source.Id = rest; break;
            case "step": source.Steps.Add(step!); break;
            case "when":
                when = new TutorialSource.When(number, rest.Split('|', StringSplitOptions.TrimEntries));
                (step?.Whens ?? source.Whens).Add(when);
                break;
            default: throw Fault($"'{word}' is no word for the beginning of a line: use off, group, step or when.");
        }
    }

    private void ReadInside(string line)
    {
        if (when is not null)
        {
            // From here to the next line at the margin all goes to the when, so what a step shows
            // must stand above its first when.
            when.Lines.Add((number, line));
            return;
        }

        if (step is null)
        {
            throw Fault("Behind a group only 'when' can follow.");
        }

        var (word, rest) = Split(line);
        switch (word)
        {
            case "keep": step.IsCheckpoint = true; break;
            case "close" when rest == "popups": step.ClosesPopups = true; break;
            case "say": isSaying = true; step.Say.Add(rest); break;
            case "light": step.Light = rest; break;
            case "point": step.Point = rest; break;
            case "look": step.Look = rest; break;
            case "page": step.Page = rest; break;
            case "image": step.Image = rest; break;
            case "scene": step.Scene = rest; break;
            default: throw Fault($"'{word}' is nothing that a step can show: use keep, close popups, say, light, point, look, page, image or scene.");
        }
    }

    private TutorialSourceException Fault(string message) => new(source.File, number, message);

    private static (string Word, string Others) Split(string line) =>
        line.IndexOf(' ') is var space and > 0 ? (line[..space], line[space..].Trim()) : (line, "");
}
