using System.Buffers.Binary;
using System.IO.Compression;
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>One piece of a report.</summary>
public interface ISnapshot
{
    byte[] Take();
}

/// <summary>
/// A report for the developers: one compressed file with all that helps to understand what a tester saw. The newest one
/// lies in the player's folder.
/// </summary>
public sealed class Snapshot
{
    private const string LastPath = "last_snapshot_path";
    private const int LengthBytes = 4;

    private readonly List<ISnapshot> snapshots = [];

    /// <summary>Whoever starts the game anew in this process puts a new one in its place.</summary>
    public static Snapshot Instance { get; set; } = new();

    public void AddSnapshot(ISnapshot snapshot) => snapshots.Add(snapshot);

    /// <summary>Writes the report and shows the tester where it lies. A piece that fails is left out.</summary>
    public void Take()
    {
        var report = new Dictionary<string, byte[]>();
        foreach (var part in snapshots)
        {
            try
            {
                var content = part.Take();
                report.Add(part.GetType().Name + DateTime.UtcNow.ToFileTimeUtc(), Compress(content));
            }
            catch (Exception exception)
            {
                EngineLog.Info(exception.ToString());
            }
        }

        var path = Path.Combine(PlayerFolder.Current, "Snapshot" + DateTime.UtcNow.ToFileTimeUtc());
        AtomicFile.Write(path, Compress(JsonSerializer.SerializeToUtf8Bytes(report)));
        ReplaceLast(path);
        Terminal.Logger.Log("Report: " + path);
        Device.Current.ShowFile(path);
    }

    /// <summary>The length of the content, then the content as gzip.</summary>
    public static byte[] Compress(byte[] content)
    {
        using var block = new MemoryStream();
        var length = new byte[LengthBytes];
        BinaryPrimitives.WriteInt32LittleEndian(length, content.Length);
        block.Write(length);
        using (var gzip = new GZipStream(block, CompressionLevel.Optimal))
        {
            gzip.Write(content);
        }

        return block.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no such block, or not all of one.</exception>
    public static byte[] Decompress(byte[] block)
    {
        var length = block.Length < LengthBytes ? -1 : BinaryPrimitives.ReadInt32LittleEndian(block);
        if (length < 0)
        {
            throw new InvalidDataException("This is no compressed block.");
        }

        // The length is only what the file says, so room is made for what really comes.
        using var gzip = new GZipStream(new MemoryStream(block, LengthBytes, block.Length - LengthBytes), CompressionMode.Decompress);
        using var content = new MemoryStream();
        var buffer = new byte[1 << 16];
        for (int read; (read = gzip.Read(buffer)) > 0 && content.Length <= length;)
        {
            content.Write(buffer, 0, read);
        }

        return content.Length == length ? content.ToArray() : throw new InvalidDataException("The compressed block is damaged.");
    }

    private static void ReplaceLast(string path)
    {
        var old = AppServices.Settings.GetText(LastPath);
        AppServices.Settings.SetText(LastPath, path);
        AppServices.Settings.Save();
        if (File.Exists(old))
        {
            File.Delete(old);
        }
    }
}
