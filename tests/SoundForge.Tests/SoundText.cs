/*
 * Splits a text at its line feeds and lets SectionReader fill a dictionary with the sections, so
 * that tests need no file.
 */
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Tests;

internal static class SoundText
{
    public static Dictionary<string, Section> Read(string text)
    {
        var sections = new Dictionary<string, Section>();
        SectionReader.Read("test.txt", text.Split('\n'), sections);
        return sections;
    }
}
