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

        File.Move(unfinished, path, overwrite: true);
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
}
