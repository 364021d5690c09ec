using System.Globalization;

namespace Quorvel.Framework.Core;

/// <summary>Builds every framework error in one shape: "[code] text", with the source type when the text is the table's.</summary>
public static class QVExceptionHelper
{
    public static string CreateErrorMessage(int code, Type? source, params string[] arguments)
    {
        var text = QVErrorRepository.GetErrorMessage(code);
        return string.IsNullOrEmpty(text)
            ? $"[{code}] [message_not_defined]"
            : Fill($"[{code}] {text} [source:{source?.FullName ?? "undefined_source"}]", arguments);
    }

    public static string CreateErrorMessage(int code, string? text, params string[] arguments)
    {
        if (!string.IsNullOrEmpty(text))
        {
            return $"[{code}] {Fill(text, arguments)}";
        }

        var list = arguments.Length > 0 ? $"[args:{string.Join(", ", arguments)}]" : "";
        return $"[{code}]  [message_not_defined] {list}";
    }

    public static QVException CreateException(int code, Type? source, params string[] arguments) =>
        new(code, CreateErrorMessage(code, source, arguments));

    public static QVException CreateException(int code, string? text, params string[] arguments) =>
        new(code, CreateErrorMessage(code, text, arguments));

    public static QVException CreateException(int code, Exception rootException, params string[] arguments) =>
        new(code, CreateErrorMessage(code, rootException.Message, arguments), rootException);

    // Without arguments a text stays as it is: the message of a foreign exception may hold any brace.
    private static string Fill(string text, string[] arguments) =>
        arguments.Length > 0 ? string.Format(CultureInfo.InvariantCulture, text, arguments) : text;
}
