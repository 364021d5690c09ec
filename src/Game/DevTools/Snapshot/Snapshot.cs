using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;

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
    private const string Name = "Snapshot";
    private const string LastPath = "last_snapshot_path";

    private readonly List<ISnapshot> snapshots = [];

    /// <summary>Whoever starts the game anew in this process puts a new one in its place.</summary>
    public static Snapshot Instance { get; set; } = new();

    public void AddSnapshot(ISnapshot snapshot) => snapshots.Add(snapshot);

    public static byte[] Compress(byte[] content) => CompressedBlock.Write(content);

    public static byte[] Decompress(byte[] block) => CompressedBlock.Read(block);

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

        var path = Path.Combine(PlayerFolder.Current, Name + DateTime.UtcNow.ToFileTimeUtc());
        AtomicFile.Write(path, Compress(JsonSerializer.SerializeToUtf8Bytes(report)));
        ReplaceLast(path);
        Terminal.Logger.Log("Report: " + path);
        Device.Current.ShowFile(path);
    }

    /// <summary>Reports hold the whole camp, wherever testers left them in the player's folder.</summary>
    public static void DeleteAll() => PlayerFolder.Delete(Directory.EnumerateFiles(PlayerFolder.Current, Name + "*").Where(IsReport));

    /// <summary>Also one whose writing was cut short, which has an ending.</summary>
    private static bool IsReport(string path) => long.TryParse(Path.GetFileNameWithoutExtension(path)[Name.Length..], out _);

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
