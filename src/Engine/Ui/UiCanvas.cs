using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// The root of a tree of rectangles. On the screen its rectangle is the whole display, in canvas units; inside the
/// world it lies where its node does and is as large as it says. A canvas inside another one is a part of it that lies
/// over or, with an order below 0, under all the rest.
/// </summary>
public sealed class UiCanvas(bool isInWorld = false, int order = 0) : SceneComponent, IDrawable
{
    public bool IsInWorld { get; } = isInWorld;

    /// <summary>Higher ones lie over lower ones and are hit first.</summary>
    public int Order { get; } = order;

    /// <summary>The canvas that holds this one; itself unless it is inside another.</summary>
    internal UiCanvas Top
    {
        get
        {
            var top = this;
            for (var node = Node.Parent; node is not null; node = node.Parent)
            {
                top = node.Get<UiCanvas>() ?? top;
            }

            return top;
        }
    }

    public DrawLayer Layer => DrawLayer.WorldUi;

    public bool DrawsChildren => true;

    /// <summary>From the world of its nodes to the display.</summary>
    internal Matrix3x2 ToScreen => Top.IsInWorld ? Stage.Camera?.ToScreen ?? Matrix3x2.Identity : Matrix3x2.Identity;

    /// <summary>Parts may lie outside the rectangle, so the pieces are tested one by one. Canvases of the screen are no part of the world.</summary>
    public bool IsIn(in Box view) => IsInWorld;

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        var root = UiRoot.Of(Stage);
        for (var i = 0; i < root.Canvases.Count; i++)
        {
            if (root.Canvases[i].Top == this)
            {
                root.Pass.Run(canvas, root.Canvases[i].Node, toPixels);
            }
        }
    }

    protected override void OnEnable() => UiRoot.Of(Stage).Add(this);

    protected override void OnDisable() => UiRoot.Of(Stage).Remove(this);

    internal void LayOut()
    {
        if (Node is not RectNode rect || Top != this)
        {
            return;
        }

        if (!IsInWorld)
        {
            var display = Stage.Display;
            rect.Scale = new Vector2(display.Scale);
            rect.AnchoredPosition = display.Size / 2f;
            rect.Size = display.Size / display.Scale;
        }

        LayoutPass.Run(rect);
    }
}
