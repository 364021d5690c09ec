/*
 * Lets the player change settings, open the privacy choices, write to support and copy the player
 * code. Build creates the controls once and OnBeforeAppear fills them from the services, so the
 * popup itself stores no setting. A changed switch goes through its static handler, which sends an
 * analytics event and then passes the change on. The support letter and the copied text both carry
 * the user id, version and build number, so that a player can be identified from either.
 */
using System.Globalization;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The player's switches, and the ways to privacy and help. Each switch is kept by the service that it belongs to.</summary>
public sealed class SettingsPopup() : GamePopup(Id)
{
    public const string Id = "settings_popup";

    /// <summary>
    /// Sent with every analytics event here. It follows the class name, so renaming the class
    /// changes what is reported.
    /// </summary>
    private const string Screen = nameof(SettingsPopup);

    /// <summary>
    /// Build assigns these controls, and OnBeforeAppear relies on them being there.
    /// </summary>
    private OnOffButton autoHarvestButton = null!;
    private OnOffButton sfxButton = null!;
    private OnOffButton musicButton = null!;
    private OnOffButton notificationsButton = null!;
    private GenericButton supportButton = null!;
    private Label userId = null!;

    /// <summary>Where letters for help go. Without it there is no button for them.</summary>
    private static string? SupportAddress => ServiceSettings.Get("support.mail");

    private static string UserId => AppServices.User.GetUserID();

    public static void Open() => UIManager.Instance?.ShowPopup(Id);

    protected override void Build()
    {
        var window = Kit.Window(Node, 981f, "Menu", Close);
        autoHarvestButton = AddSwitch(window.Node, "crew", "Moles pick alone", OnAutoHarvestToggleChanged);
        sfxButton = AddSwitch(window.Node, "sound_on", "Sound", OnSFXToggleChanged);
        musicButton = AddSwitch(window.Node, "music_on", "Music", OnMusicToggleChanged);
        notificationsButton = AddSwitch(window.Node, "bell", "Reminders", OnNotificationsToggleChanged);

        var buttons = window.Node.AddRect("Buttons", 869f, 130f);
        buttons.Add(new HorizontalLayout { Spacing = Theme.Space.Medium, Alignment = Corner.Center });
        Kit.Button(buttons, Theme.Blue, "Privacy", 420f, 120f, OnPrivacyButtonClicked);
        // The sprite tag puts the mail picture into the label's text. The button is kept in a
        // field because OnBeforeAppear may hide it.
        supportButton = Kit.Button(buttons, Theme.Blue, "<sprite name=mail> Support", 420f, 120f, OnSupportButtonClicked);

        var footer = window.Node.AddRect("Footer", 869f, 92f);
        Kit.Label(footer, "Your player code and version", Theme.Type.Small with { Color = Theme.White }, 760f, 46f, Corner.Left).Place().At(Corner.TopLeft);
        userId = Kit.Label(footer, "", Theme.Type.Small with { Size = Theme.Type.Smallest }, 700f, 40f, Corner.Left);
        // The id, version and build number share one line of fixed width, so a long id makes the
        // text smaller.
        userId.ShrinksToFit = true;
        userId.Place().At(Corner.BottomLeft);
        var copy = Kit.RoundButton(footer, Theme.Blue, "copy", 80f);
        copy.Place().At(Corner.Right);
        copy.Clicked += CopyUserId;
        window.RaiseClose();
    }

    /// <summary>
    /// Reads the current state anew before the popup appears, since it may have changed elsewhere
    /// since the last time.
    /// </summary>
    protected override void OnBeforeAppear()
    {
        autoHarvestButton.SetValue(Contexts.sharedInstance.player.PlayerData().isAutoMinions);
        // The services answer whether something is muted or disabled, while the switches show
        // whether it is on, hence the negation here and in the two lines below.
        sfxButton.SetValue(!AppServices.Audio.IsEffectsMuted());
        musicButton.SetValue(!AppServices.Audio.IsMusicMuted());
        notificationsButton.SetValue(!GameServices.Notification.IsNotificationsDisabled());
        // Hiding the button keeps OnSupportButtonClicked from running without an address to write
        // to.
        supportButton.Node.Active = SupportAddress != null;
        // With id abc, version 1.2 and build 34 this reads "abc - 1.2(34)".
        userId.Text = string.Create(CultureInfo.InvariantCulture, $"{UserId} - {QVApp.AppVersion}({QVApp.AppBuildNumber})");
    }

    /// <summary>
    /// Adds one row with icon, name and switch, and returns the switch so that its value can be set
    /// later. The name serves both as the node's name and as the visible label.
    /// </summary>
    private static OnOffButton AddSwitch(SceneNode parent, string icon, string name, OnOffButton.ChangeEvent changed)
    {
        var row = Kit.Ground(parent, new RowPart(), 869f, 122f, isHitTarget: false, name);
        Kit.Icon(row, icon, 84f).Place().At(Corner.Left, 28f);
        Kit.Label(row, name, Theme.Type.CardName with { Size = 46f }, 540f, 60f, Corner.Left).Place().At(Corner.Left, 140f);
        var toggle = Kit.Toggle(row);
        toggle.Place().At(Corner.Right, -28f);
        toggle.onChange += changed;
        return toggle;
    }

    private static void OnAutoHarvestToggleChanged(bool isOn)
    {
        AnalyticsUtils.SendUIEvent("auto_harvest", Screen);
        var player = Contexts.sharedInstance.player.PlayerData();
        player.isAutoMinions = !player.isAutoMinions;
    }

    private static void OnSFXToggleChanged(bool isOn)
    {
        AnalyticsUtils.SendUIEvent("sfx", Screen);
        // Turned round again on the way back: switch on means not muted.
        AppServices.Audio.MuteEffects(!isOn);
    }

    private static void OnMusicToggleChanged(bool isOn)
    {
        AnalyticsUtils.SendUIEvent("music", Screen);
        AppServices.Audio.MuteMusic(!isOn);
    }

    private static void OnNotificationsToggleChanged(bool isOn)
    {
        AnalyticsUtils.SendUIEvent("notification", Screen);
        // Takes the switch's value as it is, unlike the audio calls, because this call expects the
        // enabled state.
        GameServices.Notification.SetNotificationState(isOn);
    }

    private static void OnPrivacyButtonClicked()
    {
        AnalyticsUtils.SendUIEvent("privacy", Screen);
        AppServices.GDPR.ShowPrivacyPolicySettings();
    }

    private static void OnSupportButtonClicked()
    {
        // The fixed text is already percent-encoded for use in a mailto link, with %20 for spaces.
        // The line breaks are encoded here, "\n" becoming %0A, so the letter opens with the user
        // id, the version and an empty line before the player's own words.
        var body = string.Format(
            CultureInfo.InvariantCulture,
            "Shadeforge%20User%20ID:%20{0}{1}Version:%20{2}({3}){4}Type%20your%20message%20here:",
            UserId,
            Uri.EscapeDataString("\n"),
            QVApp.AppVersion,
            QVApp.AppBuildNumber,
            Uri.EscapeDataString("\n\n"));
        Device.Current.OpenUrl($"mailto:{SupportAddress}?subject=Shadeforge%20Support&body={body}");
    }

    private void CopyUserId()
    {
        // The clipboard may refuse the text, so the result decides which message floats up at the
        // pointer.
        var isCopied = Clipboard.SetText($"Shadeforge v{QVApp.AppVersion}({QVApp.AppBuildNumber})\nUser ID: {UserId}\n");
        FloatingTextManager.Instance.Create(new FloatingTextManager.FloatingTextData
        {
            text = isCopied ? "Copied!" : "Not copied",
            screenPosition = Stage.Pointers.Position,
            color = Constants.UI.FLOATING_TEXT_COLOR,
            duration = 1f,
        });
    }
}
