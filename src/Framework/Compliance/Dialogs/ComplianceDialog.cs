using Quorvel.Engine.Ui;

namespace Quorvel.Framework.Compliance;

public enum DialogType
{
    None = 0,
    Notice = 1,
    CCPAConsent = 2,
    CCPAConsentConfirmation = 3,
    GDPRConsent = 4,
    PrivacySettings = 5,
    ShowMyData = 6,
    Confirmation = 7,
    Success = 8,
    DeleteMyData = 9,
    DeleteMyDataConfirmation = 10,
    DeletedData = 11,
    Error = 12,
}

/// <summary>One dialog about privacy: what it says, and what the player can answer.</summary>
public sealed record ComplianceDialog(DialogType Type, string Title, string Body = "")
{
    public IReadOnlyList<DialogButton> Buttons { get; init; } = [];

    /// <summary>A line to type in, with what the answer must look like.</summary>
    public DialogField? Field { get; init; }

    /// <summary>A choice that the player may turn before answering.</summary>
    public DialogSwitch? Switch { get; init; }

    /// <summary>The cross. Without it the player has to choose.</summary>
    public Action? Close { get; init; }
}

/// <param name="Caption">What it says.</param>
/// <param name="Colors">Green goes on, blue leads elsewhere, red cannot be undone.</param>
/// <param name="Clicked">Runs when the dialog is gone; it may show the next one.</param>
/// <param name="Icon">Makes it a row of a menu.</param>
/// <param name="Keeps">The dialog stays, for links.</param>
public sealed record DialogButton(string Caption, ButtonColors Colors, Action Clicked, string? Icon = null, bool Keeps = false);

/// <param name="Title">What to type.</param>
/// <param name="Fault">Shown when the answer is none.</param>
/// <param name="IsValid">Whether the answer can be sent.</param>
/// <param name="Submitted">Gets the answer when the first button is pressed.</param>
/// <param name="ShowsFault">From the start until the player types.</param>
public sealed record DialogField(string Title, string Fault, Func<string, bool> IsValid, Action<string> Submitted, bool ShowsFault = false)
{
    /// <summary>Gets what stands there after each change, for the other buttons.</summary>
    public Action<string>? Changed { get; init; }
}

public sealed record DialogSwitch(string On, string Off, bool IsOn, Action<bool> Changed);
