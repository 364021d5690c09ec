/*
 * Builds the window for one ComplianceDialog from the top down: body, switch, field, buttons. What
 * the player does leaves by one of two ways. Whatever is wrapped in the answer callback closes the
 * dialog first and then runs, as the cross, an ordinary button and a valid text do. Links, the
 * switch, changes in the field and buttons with Keeps are called directly and leave the dialog
 * open. No static state is kept; what changes while the dialog stands lives in the closures made
 * here.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Framework.Compliance;

/// <summary>Draws a dialog about privacy with the game's own parts.</summary>
internal static class DialogView
{
    private const float Width = 981f;
    private const float Inner = 869f;

    /// <param name="screen">Filled by the dialog.</param>
    /// <param name="dialog">What it says.</param>
    /// <param name="answer">Closes the dialog and runs what the player chose.</param>
    /// <param name="openLink">Gets the link that was tapped.</param>
    /// <returns>The window.</returns>
    public static RectNode Build(RectNode screen, ComplianceDialog dialog, Action<Action> answer, Action<string> openLink)
    {
        var window = Kit.Window(screen, Width, dialog.Title, dialog.Close is { } close ? () => answer(close) : null);
        window.Ribbon.Node.Active = dialog.Title.Length > 0;
        if (dialog.Body.Length > 0)
        {
            AddBody(window.Node, dialog.Body, openLink);
        }

        if (dialog.Switch is { } choice)
        {
            AddSwitch(window.Node, choice);
        }

        // Comes before the buttons, since the first of them takes over Submit.
        var submit = dialog.Field is { } field ? AddField(window.Node, field, answer) : null;
        foreach (var button in dialog.Buttons)
        {
            // With a field, the first button submits the text, and its own Clicked and Keeps are
            // not used. Records compare by value, so a later button equal to the first in all its
            // parts would submit too.
            var clicked = submit is not null && button == dialog.Buttons[0] ? submit : button.Keeps ? button.Clicked : () => answer(button.Clicked);
            AddButton(window.Node, button, clicked);
        }

        if (dialog.Close is not null)
        {
            window.RaiseClose();
        }

        return window.Node;
    }

    private static void AddBody(SceneNode parent, string text, Action<string> openLink)
    {
        var well = Kit.Ground(parent, new WellPart(), Inner, 100f, isHitTarget: false, "Body");
        well.Add(new VerticalLayout { Padding = new Insets(50f, 46f, 50f, 50f) });
        well.Add(new ContentFitter());
        // 869 - 100 = 769 wide, to leave room for the padding. ForDarkGround matches its two
        // colour tags letter by letter; a tag written in lower case keeps its colour.
        var label = Kit.Text(well, ForDarkGround(text), Theme.Type.Body with { Color = Theme.White }, Inner - 100f, Corner.Left);
        // The well is no hit target, so the label has to be one, or its links would get no taps.
        label.IsHitTarget = true;
        label.Node.Add(new TextClickHandler(label, openLink));
    }

    /// <summary>The texts bring colours for white paper with them.</summary>
    private static string ForDarkGround(string text) => text.Replace("<color=#91959D>", "<color=#F2F0FF>").Replace("<color=#1078FC>", "<color=#8FD8FF>");

    private static void AddSwitch(SceneNode parent, DialogSwitch choice)
    {
        var row = parent.AddRect("Choice", Inner, 110f);
        var state = Kit.Label(row, choice.IsOn ? choice.On : choice.Off, Theme.Type.CardName, 400f, 60f, Corner.Right);
        state.Place().At(Corner.Center, -130f);
        var toggle = Kit.Toggle(row, choice.IsOn);
        toggle.Place().At(Corner.Center, 190f);
        toggle.onChange += isOn =>
        {
            // The record keeps its first IsOn: the same dialog shown again from the queue starts
            // from that value, not from the last turn.
            state.Text = isOn ? choice.On : choice.Off;
            choice.Changed(isOn);
        };
    }

    /// <summary>Answers what sends the text, or complains.</summary>
    private static Action AddField(SceneNode parent, DialogField field, Action<Action> answer)
    {
        Kit.Label(parent, field.Title, Theme.Type.CardName, Inner, 56f, Corner.Left);
        var line = Kit.TextField(parent, Inner, 120f, "");
        var fault = Kit.Text(parent, field.Fault, Theme.Type.Small with { Color = Theme.Refusal }, Inner);
        fault.Node.Active = field.ShowsFault;
        void Submit()
        {
            // Read before answer runs, because that destroys the window. Spaces around the text
            // are neither checked nor sent.
            var text = line.Text.Trim();
            if (field.IsValid(text))
            {
                answer(() => field.Submitted(text));
            }
            else
            {
                fault.Node.Active = true;
            }
        }

        line.Changed += text =>
        {
            // This also hides a fault shown from the start by ShowsFault. The new text is not
            // checked until Submit.
            fault.Node.Active = false;
            field.Changed?.Invoke(text.Trim());
        };
        line.Submitted += _ => Submit();
        return Submit;
    }

    private static void AddButton(SceneNode parent, DialogButton button, Action clicked)
    {
        if (button.Icon is not { } icon)
        {
            Kit.Button(parent, button.Colors, button.Caption, 560f, 150f, clicked).Text.ShrinksToFit = true;
            return;
        }

        // The caption is left empty because a label beside the icon carries it. The icon ends at
        // 30 + 84 = 114; the label starts at 140 and is 869 - 190 = 679 wide, which ends 50 short
        // of the right edge.
        var row = Kit.Button(parent, button.Colors, "", Inner, 136f, clicked);
        Kit.Icon(row.Node, icon, 84f).Place().At(Corner.Left, 30f);
        var caption = Kit.Label(row.Node, button.Caption, Theme.Type.CardName with { Size = 46f }, Inner - 190f, 70f, Corner.Left);
        caption.Wraps = false;
        caption.ShrinksToFit = true;
        caption.Place().At(Corner.Left, 140f);
    }
}

internal sealed class TextClickHandler(Label label, Action<string> openLink) : SceneComponent, IClickHandler
{
    public void OnPointerClick(PointerEvent pointer)
    {
        // A tap beside the links finds none and does nothing.
        if (label.FindLink(pointer.Position) is { } link)
        {
            openLink(link);
        }
    }
}
