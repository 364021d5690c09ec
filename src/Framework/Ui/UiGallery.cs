using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Every piece of the interface in all its states, to look at.</summary>
public static class UiGallery
{
    private static readonly TextStyle Caption = Theme.Type.Small with { Size = 30f, Color = Color.FromHex("#c9f3e6") };

    public static void Register()
    {
        Gallery.Add("ui-widgets", stage => ShowWidgets(CreateCanvas(stage)), new Vector2(1125f, 2390f));
    }

    /// <summary>A canvas that fills the picture, on plain ground.</summary>
    public static RectNode CreateCanvas(Stage stage)
    {
        var root = new RectNode("Canvas") { Parent = stage.Root };
        root.Add(new UiCanvas());
        root.AddRect("Ground").Fill().Add(new Shape(new PlainPart(Color.FromHex("#2f7278"))));
        return root;
    }

    private static void ShowWidgets(RectNode root)
    {
        Text(root, 40f, 26f, "gold: the one main step");
        Put(Kit.Button(root, Theme.Gold, "PLAY", 322f, 150f), 40f, 70f);
        Text(root, 404f, 26f, "green: buy, claim, yes");
        Put(Kit.Button(root, Theme.Green, "CLAIM", 322f, 150f), 404f, 70f);
        Text(root, 768f, 26f, "blue: all others");
        Put(Kit.Button(root, Theme.Blue, "Later", 310f, 150f), 768f, 70f);

        Text(root, 40f, 246f, "pressed");
        var pressed = Kit.Button(root, Theme.Gold, "PLAY", 322f, 106f);
        Put(pressed, 40f, 290f);
        pressed.Node.Get<ButtonLook>()!.Show(ControlState.Pressed);
        Text(root, 404f, 246f, "cannot pay");
        var poor = Kit.Button(root, Theme.Green, "<sprite name=gem> 40", 322f, 106f);
        poor.Button.Interactable = false;
        Put(poor, 404f, 290f);
        Text(root, 768f, 246f, "rose: delete, with badge");
        var delete = Kit.Button(root, Theme.Rose, "Delete", 310f, 106f);
        Put(delete, 768f, 290f);
        Kit.Badge((RectNode)delete.Node, 3);
    }

    private static void Text(RectNode root, float x, float y, string text) =>
        Put(Kit.Label(root, text, Caption, 400f, 36f, Corner.Left), x, y);

    private static void Put(SceneComponent part, float x, float y) => ((RectNode)part.Node).At(Corner.TopLeft, x, -y);
}
