/*
 * Gathers the sections of one or more texts into a dictionary keyed by name. ReadFolder passes the
 * same dictionary to Read for each file, so a name must be unique across the whole folder. Within
 * a text, a heading opens a section and the lines below it belong to that section until the next
 * heading.
 */
namespace Quorvel.SoundForge.Text;

/// <summary>Splits sound texts into their sections.</summary>
public static class SectionReader
{
    public static Dictionary<string, Section> ReadFolder(string folder)
    {
        var sections = new Dictionary<string, Section>();
        // Ordinal order keeps the sequence, and so which duplicate gets reported, independent of
        // the machine's culture.
        foreach (var file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            Read(file, File.ReadLines(file), sections);
        }

        return sections;
    }

    public static void Read(string file, IEnumerable<string> text, Dictionary<string, Section> sections)
    {
        Section? section = null;
        var number = 0;
        foreach (var raw in text)
        {
            // Blank and comment lines count too, so error positions match the file.
            var line = new SourceLine(file, ++number, WithoutComment(raw));
            if (line.Words.Length == 0)
            {
                continue;
            }

            if (line.Text[0] != '[')
            {
                (section ?? throw line.Error("this line stands before the first section")).Lines.Add(line);
                continue;
            }

            if (!line.Words[0].EndsWith(']'))
            {
                throw line.Error("a section begins with [name]");
            }

            section = new Section(line.Words[0][1..^1], line);
            if (!sections.TryAdd(section.Name, section))
            {
                throw line.Error($"there already is a section called {section.Name}");
            }
        }
    }

    private static string WithoutComment(string line)
    {
        // The added blank lets a # in the first column start a comment, while a#b stays whole.
        var text = " " + line;
        var comment = text.IndexOf(" #", StringComparison.Ordinal);
        return (comment < 0 ? text : text[..comment]).Trim();
    }
}
