/*
 * Finds, presses, types and taps in the dialogs on Stage.Current, and runs the stage by hand, as
 * no frames pass by themselves in a test. Controls are found by their visible text, so tests
 * depend on captions in the selected language. Steps is the base of the others: it lets dialogs
 * build up before a search and react after an input.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Framework.Tests.Compliance;

/// <summary>Does with the dialogs what a player does.</summary>
internal static class Hands
{
    public static Label? Find(string text)
    {
        var labels = new List<Label>();
        Stage.Current.Root.CollectInChildren(labels, includeInactive: false);
        return labels.Find(label => label.Text == text);
    }

    public static void Press(string caption)
    {
        // A dialog requested just before needs frames to appear before its caption can be found.
        Steps(2);
        var node = Find(caption)?.Node;
        // The caption is a label inside the button, so the search climbs from it to the nearest
        // node with a Button.
        while (node != null && node.Get<Button>() == null)
        {
            node = node.Parent;
        }

        Assert.True(node != null, $"There is no button '{caption}'.");
        node.Get<Button>()!.Click();
        Steps(2);
    }

    public static void Type(string title, string text)
    {
        var field = Find(title)!.Node.Parent!.Find("Field")!.Get<TextField>()!;
        field.Text = "";
        field.OnTyped(text);
        Steps(2);
    }

    public static void TapLink(string link)
    {
        var ui = UiRoot.Of(Stage.Current);
        // Scans the screen in rows, 10 units apart both ways up to 4000, until a point hits the
        // link.
        for (var point = Vector2.Zero; point.Y < 4000f; point = point.X < 4000f ? point with { X = point.X + 10f } : new Vector2(0f, point.Y + 10f))
        {
            if (ui.Input.Find(point) is Label label && label.FindLink(point) == link)
            {
                ui.Input.Down(0, point);
                ui.Input.Up(0, point);
                return;
            }
        }

        Assert.Fail("There is no such link.");
    }

    public static void Steps(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Stage.Current.Step(1 / 60f);
        }
    }

    public static void Until(Func<bool> isTrue)
    {
        for (var i = 0; !isTrue(); i++)
        {
            // Gives up after 5000 rounds of one frame and at least a millisecond's sleep, so a
            // condition that stays false fails instead of hanging.
            Assert.True(i < 5000, "It did not happen.");
            Steps(1);
            Thread.Sleep(1);
        }
    }
}
