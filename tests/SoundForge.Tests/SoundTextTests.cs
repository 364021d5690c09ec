/*
 * Feeds faulty sound texts to the reader and the renderer and checks that the exception names the
 * right line and tells what is wrong.
 */
using Quorvel.SoundForge.Text;

namespace Quorvel.SoundForge.Tests;

public class SoundTextTests
{
    private const string Music = "[Music] lufs=-20 bpm=120\nchord C C3 E3\nform A\npart A C C\n";

    [Theory]
    [InlineData("sine g=1", 1, "before the first section")]
    [InlineData("[a]\nsine\n[a]", 3, "already")]
    [InlineData("[a] lufs=-20\nsine n=A4 gain=2", 2, "gain")]
    [InlineData("[a] lufs=-20 volume=2\nsine n=A4", 1, "volume")]
    [InlineData("[a] lufs=-20\nsine n=A4 g=loud", 2, "loud")]
    [InlineData("[a] lufs=-20\nsine n=A4 g=1 g=2", 2, "g=2")]
    [InlineData("[a] lufs=-20\n\nsine n=A4,H4", 3, "H4")]
    [InlineData("[a] lufs=-20\nsine n=A4,E4", 2, "E4")]
    [InlineData("[a] lufs=-20\nsine", 2, "note")]
    [InlineData(Music + "sine 2 | x - |", 5, "x")]
    [InlineData("[a] lufs=-20\nviolin n=A4", 2, "violin")]
    [InlineData("[loop]\nloop g=2\n[a] lufs=-20\nloop n=A4", 2, "itself")]
    [InlineData(Music + "sine 4 | 0 . . |", 5, "3 steps")]
    [InlineData(Music + "sine 2 | 0 2 |", 5, "no note 2")]
    [InlineData(Music + "sine 2 | 0 - ", 5, "not closed")]
    [InlineData(Music + "sine 2 g=1", 5, "no bars")]
    [InlineData(Music + "sine 2 | C4 - |\nsine 2 | Db5 - |", 1, "semitone")]
    [InlineData("[a] lufs=-20 bpm=100 from=b", 1, "no score called b")]
    [InlineData("[b] lufs=-20 bpm=100 from=a\n[a] lufs=-20 bpm=100 from=b", 2, "built on itself")]
    [InlineData("[a] lufs=-20 bpm=100\nchord", 2, "a chord has a name")]
    public void A_mistake_is_reported_with_its_line(string text, int line, string message)
    {
        // Some faults may show only in rendering, so both steps belong inside. Just the last
        // section is rendered, and a text must therefore put the section that leads to its fault
        // at the end.
        var fault = Assert.Throws<SoundTextException>(() =>
        {
            var sections = SoundText.Read(text);
            new SoundRenderer(sections).Render(sections.Values.Last());
        });
        Assert.Contains(message, fault.Message);
        Assert.Equal(line, fault.Line.Number);
    }
}
