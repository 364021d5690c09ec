using Quorvel.Engine;

namespace Quorvel.Framework.Core;

/// <summary>The system's clipboard. A system that refuses is no reason to stop.</summary>
public static class Clipboard
{
    public static bool SetText(string text)
    {
        try
        {
            return Device.Current.Copy(text);
        }
        catch (Exception exception)
        {
            EngineLog.Error($"[Clipboard] Unhandled exception while setting text to clipboard:\n{exception}");
            return false;
        }
    }

    public static void Log(string text) => EngineLog.Info("[Clipboard] " + text);

    /// <summary>Null when there is no text.</summary>
    public static string? GetText()
    {
        try
        {
            return Device.Current.ClipboardText;
        }
        catch (Exception exception)
        {
            EngineLog.Error($"[Clipboard] Unhandled exception while getting text from clipboard:\n{exception}");
            return null;
        }
    }
}
