/*
 * Loads integers, floats and texts from one JSON file into the inherited Values and writes them
 * back on Save. The constructor does all the reading; if that fails, it empties Values and tries
 * to rename the file, and the outcome decides whether Save may write at all. Each kind has its own
 * section, so a value returns with the type it was stored with. Erase ends the object's use for
 * storage: later saves do nothing.
 */
using System.Globalization;
using System.Text.Json;

namespace Quorvel.Engine.Storage;

/// <summary>Stored settings in a JSON file. A file that cannot be read is set aside under another name and reported.</summary>
public sealed class SettingsFile : StoredSettings
{
    private const string Numbers = "Numbers";
    private const string Floats = "Floats";
    private const string Texts = "Texts";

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
            using var content = JsonDocument.Parse(AtomicFile.Read(path));
            Read(content.RootElement);
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or FormatException or IOException or UnauthorizedAccessException)
        {
            // Sections read before the fault are dropped as well: good Numbers followed by a
            // malformed float leave nothing behind.
            Values.Clear();
            canSave = TrySetAside(exception);
        }
    }

    /// <summary>Deletes the file and whatever was set aside of it. Nothing is written again.</summary>
    public void Erase()
    {
        // Set first, so that Save stays silent even when a file cannot be deleted and Delete
        // throws.
        isErased = true;
        Values.Clear();
        // The pattern also covers the endings that AtomicFile appends, such as ".new" and
        // ".broken1".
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
            AtomicFile.Write(path, Write());
        }
        catch (UnauthorizedAccessException exception)
        {
            // Callers need to handle only IOException, which UnauthorizedAccessException does not
            // derive from.
            throw new IOException(exception.Message, exception);
        }
    }

    /// <summary>By hand: it is the first that a program does, and the JSON library takes long to get to know a class.</summary>
    private void Read(JsonElement content)
    {
        Read(content, Numbers, static value => value.GetInt32());
        // The string form is the counterpart of Write, which stores NaN and the infinities as text
        // because JSON has no numbers for them.
        Read(content, Floats, static value => value.ValueKind == JsonValueKind.String
            ? float.Parse(value.GetString()!, CultureInfo.InvariantCulture)
            : value.GetSingle());
        Read(content, Texts, static value => value.GetString() ?? throw new JsonException("A text has no value."));
    }

    private void Read(JsonElement content, string kind, Func<JsonElement, object> read)
    {
        // A section that is missing or null counts as empty, not as a fault.
        if (content.TryGetProperty(kind, out var values) && values.ValueKind != JsonValueKind.Null)
        {
            foreach (var value in values.EnumerateObject())
            {
                Values[value.Name] = read(value.Value);
            }
        }
    }

    private byte[] Write()
    {
        using var stream = new MemoryStream();
        // The writer is disposed before ToArray, as its buffered output reaches the stream only
        // then.
        using (var writer = new Utf8JsonWriter(stream, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            Write<int>(writer, Numbers, writer.WriteNumber);
            Write<float>(writer, Floats, (name, value) =>
            {
                if (float.IsFinite(value))
                {
                    writer.WriteNumber(name, value);
                }
                else
                {
                    writer.WriteString(name, value.ToString(CultureInfo.InvariantCulture));
                }
            });
            Write<string>(writer, Texts, writer.WriteString);
            writer.WriteEndObject();
        }

        return stream.ToArray();
    }

    private void Write<T>(Utf8JsonWriter writer, string kind, Action<string, T> write)
    {
        writer.WriteStartObject(kind);
        // Sorted by name, so equal settings give the same file whatever order they were set in.
        foreach (var (name, value) in Values.OrderBy(static entry => entry.Key, StringComparer.Ordinal))
        {
            // Tests the boxed type without converting: a float 2 goes to Floats only, never to
            // Numbers.
            if (value is T match)
            {
                write(name, match);
            }
        }

        writer.WriteEndObject();
    }

    private bool TrySetAside(Exception reason)
    {
        try
        {
            // The rename happens while the message is built, so if it fails this message is not
            // logged and the catch below reports instead.
            EngineLog.Error($"Settings could not be read and start anew; the old file is now '{AtomicFile.SetAside(path)}'", reason);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"Settings in '{path}' can be neither read nor set aside; changes will not be kept", exception);
            return false;
        }
    }
}
