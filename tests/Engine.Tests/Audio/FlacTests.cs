/*
 * Writes FLAC files with FlacWriter and reads them back through FlacHeader and FlacReader,
 * expecting the very same samples and tags. A second test damages a good file 2000 times and
 * accepts only two kinds of exception. Frame makes the sound for both from fixed seeds, so a
 * failure can be repeated.
 */
using Quorvel.Engine.Audio;
using Quorvel.SoundForge.Mastering;

namespace Quorvel.Engine.Tests.Audio;

public sealed class FlacTests : IDisposable
{
    private const int Frames = 2 * FlacHeader.BlockFrames + 1000;

    private readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    /// <summary>Loud noise, the widest jumps, both sides alike or opposite, silence: each is written in another way.</summary>
    [Theory]
    [InlineData("noise", Frames)]
    [InlineData("jumps", Frames)]
    [InlineData("alike", Frames)]
    [InlineData("opposite", Frames)]
    [InlineData("silence", Frames)]
    [InlineData("tone", 768)]
    [InlineData("noise", 3)]
    [InlineData("jumps", 1)]
    public void SamplesComeBackUnchangedFromAnyPlace(string kind, int frames)
    {
        var random = new System.Random(1);
        short[] samples = [.. Enumerable.Range(0, frames).SelectMany(i => Frame(kind, i, random))];
        FlacWriter.Write(file, samples, 44100, "lufs=-20", "source=text");

        using var stream = File.OpenRead(file);
        var header = FlacHeader.Read(stream);
        // The last tag asked for is only the beginning of a key that exists, and must not be
        // found.
        Assert.Equal((44100, frames, "-20", "text", null), (header.SampleRate, header.Frames, header.Tag("lufs"), header.Tag("source"), header.Tag("luf")));
        var reader = new FlacReader(stream, header);
        foreach (var start in new[] { 0, frames - 1, frames / 3 })
        {
            var read = new short[2 * frames];
            reader.Read(start, read);
            // Reading runs past the end into the beginning: with 3 frames and a start at 2, it
            // gives frames 2, 0 and 1.
            Assert.Equal([.. samples[(2 * start)..], .. samples[..(2 * start)]], read);
        }
    }

    [Fact]
    public void DamageEndsTheReadingAndNothingElse()
    {
        var random = new System.Random(2);
        FlacWriter.Write(file, [.. Enumerable.Range(0, Frames).SelectMany(i => Frame("tone", i, random))], 48000);
        var whole = File.ReadAllBytes(file);
        for (var i = 0; i < 2000; i++)
        {
            var damaged = (byte[])whole.Clone();
            // The upper bound is exclusive, so the 8 bytes fit into the array wherever they start.
            random.NextBytes(damaged.AsSpan(random.Next(damaged.Length - 8), 8));
            try
            {
                // About half of the files are also cut short, perhaps to nothing. Samples aren't
                // compared, as damage may go unnoticed; any other exception fails the test.
                using var stream = new MemoryStream(damaged, 0, random.Next(2) == 0 ? damaged.Length : random.Next(damaged.Length));
                new FlacReader(stream, FlacHeader.Read(stream)).Read(0, new short[2 * Frames]);
            }
            catch (Exception fault) when (fault is InvalidDataException or EndOfStreamException)
            {
                // What a mixer reports.
            }
        }
    }

    private static short[] Frame(string kind, int i, System.Random random)
    {
        // The upper bound is exclusive, hence the 1 that lets the largest value occur.
        var noise = (short)random.Next(short.MinValue, short.MaxValue + 1);
        // Halving the noise leaves room for the 0 to 2 added on the right. The complement is
        // -noise - 1, which fits a short even for -32768, where plain negation would not.
        return kind switch
        {
            "noise" => [noise, (short)random.Next(short.MinValue, short.MaxValue + 1)],
            "jumps" => i % 2 == 0 ? [short.MinValue, short.MaxValue] : [short.MaxValue, short.MinValue],
            "alike" => [(short)(noise / 2), (short)(noise / 2 + i % 3)],
            "opposite" => [noise, (short)~noise],
            "tone" => [(short)(9000 * Math.Sin(i * .02)), (short)(5000 * Math.Sin(i * .03))],
            _ => [0, 0],
        };
    }
}
