using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Tells the player, over the splash screen, why the game does not go on, and offers the ways that are left.</summary>
public static class StartProblem
{
    private const int Order = 30;

    /// <summary>
    /// The saved game was read, but nothing can be made of it. It is left as it is: a later version may do better. The
    /// player can do without it.
    /// </summary>
    public static void ShowForSave(Stage stage, Exception fault)
    {
        ErrorReporting.RecordException(fault);
        GameServices.Data.DisablePersistency = true;
        Show(
            stage,
            "Your saved game cannot be opened. Start the game again; if that does not help, go back to the last backup. Nothing is deleted.",
            ("Use the backup", () =>
            {
                GameServices.Data.DB.GiveUp();
                Show(stage, "Done. Now start the game again.", ("Close", () => Device.Current.Quit()));
            }));
    }

    public static void Show(Stage stage, string text, params (string Label, Action Chosen)[] ways)
    {
        var canvas = new RectNode("StartProblem");
        canvas.Add(new UiCanvas(order: Order));
        var window = Kit.Window(canvas, 860f, "Wait a moment", close: null);
        Kit.Text(window.Node, text, Theme.Type.Body, 700f);
        foreach (var (label, chosen) in ways)
        {
            Kit.Button(window.Node, Theme.Green, label, 480f, 150f, () =>
            {
                canvas.Destroy();
                chosen();
            });
        }

        canvas.Parent = stage.Root;
    }
}
