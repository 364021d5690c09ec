using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>The nine points of a rectangle that things are usually hung on.</summary>
public static class Corner
{
    public static readonly Vector2 TopLeft = new(0f, 1f);
    public static readonly Vector2 Top = new(.5f, 1f);
    public static readonly Vector2 TopRight = new(1f, 1f);
    public static readonly Vector2 Left = new(0f, .5f);
    public static readonly Vector2 Center = new(.5f, .5f);
    public static readonly Vector2 Right = new(1f, .5f);
    public static readonly Vector2 BottomLeft = new(0f, 0f);
    public static readonly Vector2 Bottom = new(.5f, 0f);
    public static readonly Vector2 BottomRight = new(1f, 0f);
}

/// <summary>Short forms for building interfaces in code.</summary>
public static class RectNodeExtensions
{
    /// <summary>Whether every <see cref="OpacityGroup"/> on the node and above lets controls react.</summary>
    public static bool AllowsInput(this SceneNode? node)
    {
        for (; node is not null; node = node.Parent)
        {
            if (node.Get<OpacityGroup>() is { Interactable: false })
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>The rectangle that a component stands on.</summary>
    public static RectNode Place(this SceneComponent component) => (RectNode)component.Node;

    /// <summary>A new last child. It is centred until it is placed.</summary>
    public static RectNode AddRect(this SceneNode parent, string name, float width = 100f, float height = 100f) =>
        new(name) { Parent = parent, SizeDelta = new Vector2(width, height) };

    /// <summary>Hangs the same point of the rectangle on that point of the parent, moved by x and y (up).</summary>
    public static RectNode At(this RectNode node, Vector2 corner, float x = 0f, float y = 0f) => node.At(corner, corner, x, y);

    /// <summary>Hangs the pivot on a point of the parent, moved by x and y (up).</summary>
    public static RectNode At(this RectNode node, Vector2 anchor, Vector2 pivot, float x = 0f, float y = 0f)
    {
        var size = node.Size;
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (anchor, anchor, pivot);
        (node.SizeDelta, node.AnchoredPosition) = (size, new Vector2(x, y));
        return node;
    }

    /// <summary>Fills the parent but for margins.</summary>
    public static RectNode Fill(this RectNode node, float left = 0f, float top = 0f, float right = 0f, float bottom = 0f)
    {
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (Vector2.Zero, Vector2.One, Corner.Center);
        node.SizeDelta = new Vector2(-left - right, -top - bottom);
        node.AnchoredPosition = new Vector2((left - right) / 2f, (bottom - top) / 2f);
        return node;
    }

    /// <summary>As wide as the parent but for margins, hung on its upper edge.</summary>
    public static RectNode FillTop(this RectNode node, float height, float top = 0f, float left = 0f, float right = 0f)
    {
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (Corner.TopLeft, Corner.TopRight, Corner.Top);
        node.SizeDelta = new Vector2(-left - right, height);
        node.AnchoredPosition = new Vector2((left - right) / 2f, -top);
        return node;
    }

    /// <summary>As wide as the parent but for margins, hung on its lower edge.</summary>
    public static RectNode FillBottom(this RectNode node, float height, float bottom = 0f, float left = 0f, float right = 0f)
    {
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (Corner.BottomLeft, Corner.BottomRight, Corner.Bottom);
        node.SizeDelta = new Vector2(-left - right, height);
        node.AnchoredPosition = new Vector2((left - right) / 2f, bottom);
        return node;
    }
}
