/*
 * Writes a Sound to disk as RIFF chunks: format, comment, then samples with left and right in
 * turn. The public Write fills a file beside the target and renames it once it is closed; the
 * private one lays out the bytes, with all sizes computed beforehand because they precede the
 * data.
 */
using System.Text;
using Quorvel.SoundForge.Synthesis;

namespace Quorvel.SoundForge.Mastering;

/// <summary>Writes sounds as WAV files of 16 bit stereo, with a comment.</summary>
public static class WavWriter
{
    public static void Write(string path, Sound sound, string comment)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Whoever looks at the folder meanwhile must find whole files only.
        var unfinished = path + ".new";
        // The block closes the file before the move. If writing fails, the old file at path stays
        // untouched.
        using (var file = new BinaryWriter(File.Create(unfinished), Encoding.ASCII))
        {
            Write(file, sound, comment);
        }

        File.Move(unfinished, path, overwrite: true);
    }

    private static void Write(BinaryWriter file, Sound sound, string comment)
    {
        // Chunks need even sizes and the text a closing zero: 5 characters become 6, and 4 also
        // become 6.
        var text = Encoding.ASCII.GetBytes(comment.PadRight(comment.Length + 2 - comment.Length % 2, '\0'));
        var dataSize = sound.Length * 4;

        file.Write("RIFF"u8);
        // Counts all after this number: WAVE 4, format 8 + 16, list headers 8 + 4 + 8, text, data
        // header 8, samples.
        file.Write(4 + 24 + 20 + text.Length + 8 + dataSize);
        file.Write("WAVE"u8);
        file.Write("fmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(Mix.Rate);
        file.Write(Mix.Rate * 4);
        file.Write((short)4);
        file.Write((short)16);
        file.Write("LIST"u8);
        file.Write(12 + text.Length);
        file.Write("INFO"u8);
        file.Write("ICMT"u8);
        file.Write(text.Length);
        file.Write(text);
        file.Write("data"u8);
        file.Write(dataSize);

        var dither = new RandomNumbers(1);
        for (var i = 0; i < sound.Length; i++)
        {
            file.Write(Round(sound.Left[i], ref dither));
            file.Write(Round(sound.Right[i], ref dither));
        }
    }

    /// <summary>A little noise before rounding keeps quiet endings smooth.</summary>
    private static short Round(float sample, ref RandomNumbers dither) =>
        (short)MathF.Round(sample * 32767 + dither.Share() - dither.Share());
}
