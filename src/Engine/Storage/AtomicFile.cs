namespace Quorvel.Engine.Storage;

/// <summary>Writes files so that a crash or power cut leaves either the old content or the new, whole.</summary>
public static class AtomicFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var unfinished = path + ".new";
        using (var stream = new FileStream(unfinished, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        Patiently(() => File.Move(unfinished, path, overwrite: true));
    }

    public static byte[] Read(string path)
    {
        byte[] content = [];
        Patiently(() => content = File.ReadAllBytes(path));
        return content;
    }

    /// <summary>Renames a file that cannot be read, so that nothing overwrites it. Returns its new path.</summary>
    public static string SetAside(string path)
    {
        var number = 1;
        while (File.Exists($"{path}.broken{number}"))
        {
            number++;
        }

        File.Move(path, $"{path}.broken{number}");
        return $"{path}.broken{number}";
    }

    /// <summary>Virus scanners and backups hold a file for a moment, which is no reason to give it up.</summary>
    private static void Patiently(Action action)
    {
        for (var left = 20; ; left--)
        {
            try
            {
                action();
                return;
            }
            catch (Exception exception) when (OperatingSystem.IsWindows() && left > 0
                && exception is IOException and not FileNotFoundException or UnauthorizedAccessException)
            {
                Thread.Sleep(100);
            }
        }
    }
}
