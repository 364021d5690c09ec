namespace Quorvel.Engine;

/// <summary>What draws the pictures.</summary>
/// <param name="Name">The card, or what stands in for it.</param>
/// <param name="Type">The way to talk to it.</param>
/// <param name="Vendor">Who made it.</param>
/// <param name="Version">Of its driver.</param>
/// <param name="ShaderLevel">The version of its shader language, 460 for 4.60; 0 without one.</param>
/// <param name="IsMultiThreaded">Several threads draw.</param>
public sealed record GraphicsInfo(
    string Name, string Type = "", string Vendor = "", string Version = "", int ShaderLevel = 0, bool IsMultiThreaded = false);

/// <summary>
/// What only the machine knows or can do. The base class serves without a window and is the same everywhere; the desktop
/// host replaces <see cref="Current"/> by one that asks the system.
/// </summary>
public class Device
{
    public static Device Current { get; set; } = new();

    /// <summary>Language and country, as in "en_US".</summary>
    public virtual string Locale => "en_US";

    public virtual string? ClipboardText { get; private set; }

    /// <summary>From 0 to 1; -1 when there is no battery to ask.</summary>
    public virtual float BatteryLevel => -1f;

    public virtual bool IsOnline => true;

    public virtual GraphicsInfo Graphics { get; } = new("none");

    /// <summary>Puts the text on the clipboard; false when the system refuses.</summary>
    public virtual bool Copy(string text)
    {
        ClipboardText = text;
        return true;
    }

    /// <summary>Opens a web page or a letter outside the game; false when the system refuses. Other addresses could start programs.</summary>
    public bool OpenUrl(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address)
        && (address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeMailto)
        && Open(address);

    /// <summary>Opens a page that the game itself has written.</summary>
    public bool OpenPage(string path) => Open(new Uri(path));

    /// <summary>Shows a file where it lies, so that the user can pass it on.</summary>
    public virtual void ShowFile(string path)
    {
    }

    /// <summary>Deletes what the host has kept about the player, and keeps nothing more.</summary>
    public virtual void Forget()
    {
    }

    /// <summary>Asks the program to end, as if the player had closed the window.</summary>
    public virtual void Quit()
    {
    }

    /// <summary>Says something when the game has no window any more. Returns when the player has read it, where there is one.</summary>
    public virtual void Tell(string title, string text) => EngineLog.Warning($"{title}: {text}");

    /// <summary>What the player is told while the game is minimised.</summary>
    public Reminders Reminders { get; } = new();

    protected virtual bool Open(Uri address) => false;
}
