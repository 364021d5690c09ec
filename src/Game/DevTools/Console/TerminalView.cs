/*
 * Lays out the console window and joins the input field, the candidate list and the log to a
 * Terminal. Typing runs OnValueChanged, which asks the terminal for candidates and passes them to
 * Offer; Up moves from the field into the list, and choosing or leaving brings the focus back.
 * Submitting hands the line to Terminal.Execute. Create also builds the debug panel that the bug
 * button switches to.
 */
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The console's window over everything else: the log, the line to type in, and what could be typed.</summary>
public sealed class TerminalView : SceneComponent, IClickHandler
{
    private const float InputHeight = 104f;
    private const float InputBottom = 64f;
    private const float ListBottom = InputBottom + InputHeight + 28f;

    private readonly Terminal terminal;
    private readonly TextField inputField;
    private readonly TerminalAutoComplete autoComplete;
    private readonly LogView content;

    private TerminalView(Terminal terminal, RectNode root)
    {
        this.terminal = terminal;
        // The log ends above the list at its full height: 196 for ListBottom, 360 for five rows
        // and 44 for the edge keep 600 units free below it.
        var log = root.AddRect("Log").Fill(
            DevWindow.Edge, DevWindow.HeadHeight + DevWindow.Edge, DevWindow.Edge, ListBottom + TerminalAutoComplete.Height + DevWindow.Edge);
        content = log.Add(new LogView());

        var input = root.AddRect("Input").FillBottom(InputHeight, InputBottom, DevWindow.Edge, DevWindow.Edge);
        input.Add(new Shape(new LinedPart(Theme.Trough, DevWindow.Line, 24f)) { IsHitTarget = true });
        Kit.Label(input, ">", new TextStyle(FontWeight.Bold, 36f) { Color = Theme.Timer }, 40f, InputHeight).Place().At(Corner.Left, 24f);
        inputField = input.Add(
            new TextField(input.AddRect("Window").Fill(70f, 0f, 24f, 0f), new TextStyle(FontWeight.Regular, 36f), Theme.Selection));
        autoComplete = TerminalAutoComplete.Create(root, ListBottom);

        inputField.Submitted += OnSubmit;
        inputField.Changed += OnValueChanged;
        inputField.KeyPressed += OnKeyPressed;
        autoComplete.onElementSelected += OnAutoCompleteElementSelected;
        autoComplete.onLeft += OnAutoCompleteLeft;
    }

    public bool IsActive => Node.Active;

    /// <summary>Hidden at first.</summary>
    public static TerminalView Create(Terminal terminal)
    {
        var root = DevWindow.Create("Terminal");
        var view = root.Add(new TerminalView(terminal, root));
        var panel = DebugPanel.Create(DebugPanelOptions.Current);
        DevWindow.AddHead(root, "Console", "Tab or three taps", view.Hide);
        var bug = Kit.RoundButton(root, Theme.Blue, "bug", 104f);
        bug.Place().At(Corner.TopRight, -DevWindow.Edge - 140f, -38f);
        bug.Clicked += () =>
        {
            view.Hide();
            panel.Show();
        };
        return view;
    }

    public void Show()
    {
        Node.Active = true;
        content.ShowEnd();
        inputField.Focus();
    }

    public void Hide() => Node.Active = false;

    /// <summary>Wherever the window is clicked, typing goes on.</summary>
    public void OnPointerClick(PointerEvent pointer) => inputField.Focus();

    private void OnSubmit(string text)
    {
        content.ShowEnd();
        // Execute passes on what a command throws, so the two lines below run only after a command
        // that succeeded or an empty line.
        terminal.Execute(text);
        inputField.Text = "";
        autoComplete.Node.Active = false;
    }

    private void OnValueChanged(string text)
    {
        // The last word is the one being completed. "help cl" asks for argument 0 of "help" with
        // "cl", and the word begins at 7 - 2 = 5; "cl" alone asks for similar commands. A trailing
        // space makes the last word empty, and an empty line gives null, which hides the list.
        var words = text.Split(' ');
        var current = words[^1];
        var candidates = words.Length > 1 ? terminal.GetArgumentAutoComplete(words[0], words.Length - 2, current)
            : text.Length > 0 ? terminal.GetSimilarCommands(current)
            : null;
        Offer(current, candidates, text.Length - current.Length);
    }

    private void OnKeyPressed(KeyPress press)
    {
        if (press.Key != Key.Up)
        {
            return;
        }

        // On an empty line Up offers the history. It is newest first and the list fills from its
        // lowest row, so FocusFirst lands on the latest command.
        if (inputField.Text.Length == 0)
        {
            Offer("", terminal.GetCommandHistory(), 0);
        }

        if (autoComplete.Node.Active)
        {
            inputField.Caret = inputField.Text.Length;
            autoComplete.FocusFirst();
        }
    }

    private void OnAutoCompleteElementSelected(string choice)
    {
        autoComplete.Node.Active = false;
        // Replaces everything after the last space: "help cl" with "close" becomes "help close ".
        // Without a space LastIndexOf gives -1, the kept part is empty and the choice takes the
        // whole line, as it does for a history entry.
        inputField.Text = inputField.Text[..(inputField.Text.LastIndexOf(' ') + 1)] + choice + " ";
        inputField.Focus();
    }

    private void OnAutoCompleteLeft(string typed)
    {
        inputField.Focus();
        // The text is empty when the list was left by Down, Escape or Backspace; then only the
        // focus returns.
        if (typed.Length > 0)
        {
            inputField.OnTyped(typed);
        }
    }

    /// <param name="current">What is typed of the word.</param>
    /// <param name="candidates">What it could become.</param>
    /// <param name="index">Where the word begins.</param>
    private void Offer(string current, IReadOnlyList<string>? candidates, int index)
    {
        autoComplete.Node.Active = candidates is { Count: > 0 };
        if (autoComplete.Node.Active)
        {
            // Edge + 70 is where the text window begins inside the root. Half the width is taken
            // off because SetElements measures from the middle.
            var start = DevWindow.Edge + 70f + inputField.PlaceOf(index);
            autoComplete.SetElements(current, candidates!, start - (((RectNode)Node).Width / 2f));
        }
    }
}
