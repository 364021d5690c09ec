/*
 * Builds the frame that the developer windows share: a canvas under the current stage's root, a
 * ground and a head with title, hint and close button. The console and the debug panel call Create
 * and then AddHead, while the tap listener needs only CreateCanvas.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>How the windows for developers look: plain, and over everything else.</summary>
internal static class DevWindow
{
    public const float Edge = 44f;
    public const float HeadHeight = 176f;
    private const int Order = 30;

    public static readonly Color Ground = Color.FromHex("#120f2e").WithAlpha(.92f);
    public static readonly Color Line = Color.FromHex("#8f8be6");
    public static readonly Color Row = Color.FromHex("#28235f");
    public static readonly Color RowLine = Color.FromHex("#3a3480");
    public static readonly TextStyle Text = new(FontWeight.Regular, 32f) { Color = Theme.Quiet, LineHeight = 46f / 32f };

    /// <summary>A hidden window, ready to be filled.</summary>
    public static RectNode Create(string name)
    {
        var root = CreateCanvas(name);
        // The window stays hidden until its owner sets the node active, as both Show methods do.
        root.Active = false;
        root.Add(new Shape(new PlainPart(Ground)) { IsHitTarget = true });
        return root;
    }

    public static RectNode CreateCanvas(string name, bool isOverOthers = false)
    {
        var root = new RectNode(name) { Parent = Stage.Current.Root };
        // Windows get order 30 and the tap listener 31, so its button stays above an open console.
        root.Add(new UiCanvas(order: isOverOthers ? Order + 1 : Order));
        return root;
    }

    public static void AddHead(RectNode root, string title, string hint, Action close)
    {
        var name = Kit.Label(root, title, new TextStyle(FontWeight.Bold, 48f), 0f, 60f, Corner.Left);
        // The label is made with width 0 and then widened to its text, because the hint follows
        // it: a title 200 wide puts the hint at 44 + 200 + 60 = 304.
        name.Place().Width = name.PreferredWidth;
        name.Place().At(Corner.TopLeft, Edge, -68f);
        Kit.Label(root, hint, new TextStyle(FontWeight.Bold, 32f) { Color = Line }, 500f, 60f, Corner.Left)
            .Place().At(Corner.TopLeft, Edge + name.PreferredWidth + 60f, -70f);
        // The line is 3 thick and lies directly below the head, which is why the debug panel's
        // list starts at HeadHeight + 3.
        root.AddRect("Line").FillTop(3f, HeadHeight).Add(new Shape(new PlainPart(RowLine)));

        var button = Kit.RoundButton(root, Theme.Blue, "close", 104f);
        button.Place().At(Corner.TopRight, -Edge, -38f);
        button.Clicked += close;
        button.Node.Add<EscapeKey>();
    }
}
