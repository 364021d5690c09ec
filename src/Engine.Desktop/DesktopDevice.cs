using System.Globalization;
using System.Net.NetworkInformation;
using SDL;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Asks the system on which the window is open.</summary>
/// <param name="window">The game's.</param>
/// <param name="watchdog">Ends the program when saying goodbye takes too long.</param>
internal sealed unsafe class DesktopDevice(GameWindow window, Timer watchdog) : Device
{
    public override string Locale => ReadLocale();

    public override string? ClipboardText => SDL_HasClipboardText() ? SDL_GetClipboardText() : null;

    public override float BatteryLevel
    {
        get
        {
            var percent = -1;
            SDL_GetPowerInfo(null, &percent);
            return percent < 0 ? -1f : percent / 100f;
        }
    }

    public override bool IsOnline => NetworkInterface.GetIsNetworkAvailable();

    public override GraphicsInfo Graphics => window.Graphics;

    public override bool Copy(string text) => SDL_SetClipboardText(text);

    public override void ShowFile(string path) => Open(new Uri(Path.GetDirectoryName(path)!));

    public override void Forget() => window.ForgetPlace();

    public override void Quit()
    {
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
    }

    public override void Tell(string title, string text)
    {
        base.Tell(title, text);

        // Whoever reads may take his time.
        watchdog.Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title, text, null);
        watchdog.Change(DesktopHost.LongestGoodbye, Timeout.InfiniteTimeSpan);
    }

    /// <summary>The locale of a language, which is all that some systems tell. They may also tell a word that is none, such as "POSIX".</summary>
    internal static string AddCountry(string language)
    {
        try
        {
            if (CultureInfo.CreateSpecificCulture(language).Name is { Length: > 0 } name)
            {
                return name.Replace('-', '_');
            }
        }
        catch (CultureNotFoundException)
        {
            // The same as a culture without a name.
        }

        // A system without ICU knows no countries. Most languages of Europe have the letters of theirs.
        return language.Length == 2 ? $"{language}_{language.ToUpperInvariant()}" : "en_US";
    }

    /// <summary>An address has numbers in place of letters such as "ö", and Windows looks for a file of that name.</summary>
    protected override bool Open(Uri address) => SDL_OpenURL(address.IsFile && OperatingSystem.IsWindows() ? address.LocalPath : address.AbsoluteUri);

    private static string ReadLocale()
    {
        using var locales = SDL_GetPreferredLocales();
        if (locales is null || locales.Count == 0)
        {
            return "en_US";
        }

        var language = new string((sbyte*)locales[0].language);
        return locales[0].country == null ? AddCountry(language) : $"{language}_{new string((sbyte*)locales[0].country)}";
    }
}
