using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvel.Engine.Storage;

/// <summary>Stored settings in a JSON file. A file that cannot be read is set aside under another name and reported.</summary>
public sealed class SettingsFile : StoredSettings
{
    private static readonly JsonSerializerOptions options = new()
    {
        WriteIndented = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    private readonly string path;
    private readonly bool canSave = true;
    private bool isErased;

    public SettingsFile(string path)
    {
        this.path = path;
        if (!File.Exists(path))
        {
            return;
        }

        try
        {
            Read(JsonSerializer.Deserialize<Content>(AtomicFile.Read(path), options) ?? throw new JsonException("The file holds nothing."));
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Values.Clear();
            canSave = TrySetAside(exception);
        }
    }

    /// <summary>Deletes the file and whatever was set aside of it. Nothing is written again.</summary>
    public void Erase()
    {
        isErased = true;
        Values.Clear();
        PlayerFolder.Delete(Directory.EnumerateFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + "*"));
    }

    public override void Save()
    {
        if (isErased)
        {
            return;
        }

        if (!canSave)
        {
            throw new IOException($"Settings are not saved: '{path}' cannot be read and must not be lost.");
        }

        try
        {
            AtomicFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(new Content(Pick<int>(), Pick<float>(), Pick<string>()), options));
        }
        catch (UnauthorizedAccessException exception)
        {
            throw new IOException(exception.Message, exception);
        }
    }

    private void Read(Content content)
    {
        Add(content.Numbers);
        Add(content.Floats);
        Add(content.Texts);
    }

    private void Add<T>(SortedDictionary<string, T>? values) where T : notnull
    {
        foreach (var (name, value) in values ?? [])
        {
            Values[name] = value ?? throw new JsonException($"'{name}' has no value.");
        }
    }

    private SortedDictionary<string, T> Pick<T>()
    {
        var picked = new SortedDictionary<string, T>(StringComparer.Ordinal);
        foreach (var (name, value) in Values)
        {
            if (value is T match)
            {
                picked.Add(name, match);
            }
        }

        return picked;
    }

    private bool TrySetAside(Exception reason)
    {
        try
        {
            EngineLog.Error($"Settings could not be read and start anew; the old file is now '{AtomicFile.SetAside(path)}'", reason);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"Settings in '{path}' can be neither read nor set aside; changes will not be kept", exception);
            return false;
        }
    }

    private sealed record Content(
        SortedDictionary<string, int>? Numbers, SortedDictionary<string, float>? Floats, SortedDictionary<string, string>? Texts);
}
