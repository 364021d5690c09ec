using System.Globalization;

namespace Quorvel.Framework.Core;

/// <summary>The texts of all error codes: the framework's own and those that services add. Main thread only.</summary>
public static class QVErrorRepository
{
    private const string InvalidParameters = "Cannot register error to repository. Reason: Invalid parameters...";
    private const string AlreadyRegistered = "Cannot register error to repository. Reason: Error code already registered...";

    private static readonly Dictionary<int, string> errorRepo = [];
    private static bool flagStarted;

    public static bool IsStarted() => flagStarted;

    /// <summary>Registers the framework's codes; later calls do nothing.</summary>
    public static void Start()
    {
        if (flagStarted)
        {
            return;
        }

        RegisterError(QVCoreErrors.ERROR_MESSAGE_MAP);
        flagStarted = true;
    }

    public static void RegisterError(int code, string? text)
    {
        if (code < 1 || string.IsNullOrEmpty(text))
        {
            throw Refuse(InvalidParameters);
        }

        if (code == QVCoreErrors.ERROR_REPOSITORY_CANNOT_REGISTER || !errorRepo.TryAdd(code, text))
        {
            throw Refuse(AlreadyRegistered);
        }
    }

    public static void RegisterError(IReadOnlyDictionary<int, string>? errors)
    {
        if (errors is not { Count: > 0 })
        {
            throw Refuse(InvalidParameters);
        }

        foreach (var (code, text) in errors)
        {
            RegisterError(code, text);
        }
    }

    public static string? GetErrorMessage(int code)
    {
        Start();
        return errorRepo.GetValueOrDefault(code);
    }

    public static string? GetErrorMessage(int code, params object[] arguments) =>
        GetErrorMessage(code) is { } text && arguments.Length > 0
            ? string.Format(CultureInfo.InvariantCulture, text, arguments)
            : GetErrorMessage(code);

    private static QVException Refuse(string reason) =>
        QVExceptionHelper.CreateException(QVCoreErrors.ERROR_REPOSITORY_CANNOT_REGISTER, reason);
}
