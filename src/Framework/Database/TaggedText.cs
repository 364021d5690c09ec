using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Quorvel.Engine;

namespace Quorvel.Framework.Database;

/// <summary>
/// A value written as text together with the name of its type. Only the types listed here are written
/// or read: a stored text can never name a type to create.
/// </summary>
internal static class TaggedText
{
    public const string TYPE_DELIMETER = "#T#";

    private static readonly Dictionary<Type, Func<string, object>> readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => bool.Parse(text),
        [typeof(int)] = text => int.Parse(text, CultureInfo.InvariantCulture),
        [typeof(long)] = text => long.Parse(text, CultureInfo.InvariantCulture),
        [typeof(float)] = text => float.Parse(text, CultureInfo.InvariantCulture),
        [typeof(double)] = text => double.Parse(text, CultureInfo.InvariantCulture),
        [typeof(decimal)] = text => decimal.Parse(text, CultureInfo.InvariantCulture),
        [typeof(DateTime)] = text => DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind),
        [typeof(Guid)] = text => Guid.Parse(text),
    };

    private static readonly Dictionary<string, Type> types = readers.Keys.ToDictionary(type => type.FullName!);

    /// <summary>The value's text alone.</summary>
    public static string ConvertObjectToString(object value)
    {
        if (!readers.ContainsKey(value.GetType()))
        {
            EngineLog.Error($"[DevicePrefsDB] Converter type: {value.GetType()} is unable to read/write from a string, throwing an exception...");
            throw new ArgumentException($"Can't convert object: '{value}' of type: '{value.GetType()}' to a string, because: "
                + "We can't convert it back from a string! ");
        }

        return value is DateTime time ? time.ToString("O") : Convert.ToString(value, CultureInfo.InvariantCulture)!;
    }

    public static string SerializeObject(object value)
    {
        var type = value.GetType();
        return ConvertObjectToString(value) + TYPE_DELIMETER + type.FullName + TYPE_DELIMETER + type.Assembly.GetName().Name;
    }

    public static bool IsTagged([NotNullWhen(true)] string? text) => text != null && text.Contains(TYPE_DELIMETER, StringComparison.Ordinal);

    /// <summary>Null, and a log line, when the text names no known type or holds no value of it.</summary>
    public static object? DeserializeObject(string text)
    {
        // Looked for from the end, since a text may hold the mark itself.
        var end = text.LastIndexOf(TYPE_DELIMETER, StringComparison.Ordinal);
        var middle = end > 0 ? text.LastIndexOf(TYPE_DELIMETER, end - 1, StringComparison.Ordinal) : -1;
        var name = middle < 0 ? "" : text[(middle + TYPE_DELIMETER.Length)..end];
        if (!types.TryGetValue(name, out var type))
        {
            return Fail($"values of the type '{name}' are not kept here");
        }

        try
        {
            return readers[type](text[..middle]);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            // The library's message would quote the stored text.
            return Fail($"the text is no {type.Name}");
        }
    }

    private static object? Fail(string reason)
    {
        EngineLog.Error("[DevicePrefsDB] Something went wrong rebuilding our object! Error: '" + reason + "', Stack trace: " + Environment.StackTrace);
        return null;
    }
}
