using System.Globalization;

namespace Quorvel.Shadeforge;

/// <summary>Values as they are typed and shown in the console.</summary>
internal static class TerminalValue
{
    /// <param name="word">What was typed.</param>
    /// <param name="type">What is wanted.</param>
    /// <param name="isProperty">Only properties take the names of enumerations.</param>
    /// <param name="value">What the word stands for.</param>
    public static bool TryRead(string word, Type type, bool isProperty, out object? value)
    {
        value = null;
        if (type == typeof(string))
        {
            value = word;
        }
        else if (type == typeof(int) && int.TryParse(word, NumberStyles.Integer, CultureInfo.InvariantCulture, out var integer))
        {
            value = integer;
        }
        else if (type == typeof(float) && float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
        {
            value = number;
        }
        else if (type == typeof(bool) && bool.TryParse(word, out var truth))
        {
            value = truth;
        }
        else if (type.IsEnum && isProperty && Enum.TryParse(type, word, out var member) && Enum.IsDefined(type, member))
        {
            value = member;
        }

        return value is not null;
    }

    public static string Write(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
