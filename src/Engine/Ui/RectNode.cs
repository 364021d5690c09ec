using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>
/// A rectangle of the interface. Its anchors are fractions of the parent's rectangle, (0, 0) at the lower left: where
/// both anchors meet the rectangle keeps its size, where they differ it stretches with its parent. Y points up.
/// </summary>
public class RectNode(string name) : SceneNode(name)
{
    private static readonly Vector2 Middle = new(.5f, .5f);

    private Vector2 anchorMin = Middle;
    private Vector2 anchorMax = Middle;
    private Vector2 pivot = Middle;
    private Vector2 anchoredPosition;
    private Vector2 sizeDelta = new(100f, 100f);

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value, resizes: true);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value, resizes: true);
    }

    /// <summary>The point of the rectangle, as fractions of its size, that is placed, turned and scaled about.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value, resizes: false);
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set => Set(ref anchoredPosition, value, resizes: false);
    }

    /// <summary>How much larger the rectangle is than the space between its anchors; its size where they meet.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Set(ref sizeDelta, value, resizes: true);
    }

    public Vector2 Size
    {
        get => sizeDelta + ((anchorMax - anchorMin) * ParentSize);
        set => SizeDelta = value - ((anchorMax - anchorMin) * ParentSize);
    }

    public float Width
    {
        get => anchorMin.X == anchorMax.X ? sizeDelta.X : Size.X;
        set => Size = new Vector2(value, Size.Y);
    }

    public float Height
    {
        get => anchorMin.Y == anchorMax.Y ? sizeDelta.Y : Size.Y;
        set => Size = new Vector2(Size.X, value);
    }

    public override Vector3 Position
    {
        get => new(AnchorPoint + anchoredPosition, base.Position.Z);
        set
        {
            base.Position = new Vector3(0f, 0f, value.Z);
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    /// <summary>The layout below this node has to run again before the next picture.</summary>
    internal bool NeedsLayout { get; set; } = true;

    /// <summary>The size for which the layout below ran last.</summary>
    internal Vector2 ArrangedSize { get; set; } = new(float.NaN);

    private Matrix3x2 ToScreen => GetInParents<UiCanvas>()?.ToScreen ?? Matrix3x2.Identity;

    private Vector2 ParentSize => Parent is RectNode above ? above.Size : Vector2.Zero;

    /// <summary>Where the pivot lies without an anchored position, seen from the parent's pivot.</summary>
    private Vector2 AnchorPoint =>
        Parent is RectNode above ? (anchorMin + ((anchorMax - anchorMin) * pivot) - above.pivot) * above.Size : Vector2.Zero;

    /// <summary>Call it when the wanted size of something on this node has changed.</summary>
    public void InvalidateLayout()
    {
        // Whoever is marked already has marked everything above.
        for (SceneNode? node = this; node is RectNode { NeedsLayout: false } rect; node = node.Parent)
        {
            rect.NeedsLayout = true;
        }
    }

    /// <summary>Whether a point of the world lies inside, or within the margin around.</summary>
    public bool Contains(Vector2 worldPoint, float margin = 0f)
    {
        if (!Matrix3x2.Invert(WorldMatrix, out var inverse))
        {
            return false;
        }

        var size = Size;
        var point = Vector2.Transform(worldPoint, inverse) + (pivot * size);
        return point.X >= -margin && point.Y >= -margin && point.X < size.X + margin && point.Y < size.Y + margin;
    }

    /// <summary>Where a point of the screen lies: (0, 0) is the lower left corner, (1, 1) the upper right one.</summary>
    public bool TryToFraction(Vector2 screenPoint, out Vector2 fraction)
    {
        var size = Size;
        fraction = default;
        if (!Matrix3x2.Invert(ScreenMatrix, out var inverse) || size.X <= 0f || size.Y <= 0f)
        {
            return false;
        }

        fraction = (Vector2.Transform(screenPoint, inverse) / size) + pivot;
        return true;
    }

    /// <summary>Pixels of the display for each unit of the rectangle.</summary>
    public float ScreenScale => ScreenMatrix.Scale();

    /// <summary>From the rectangle's pivot to positions on the display.</summary>
    internal Matrix3x2 ScreenMatrix => WorldMatrix * ToScreen;

    /// <summary>The world's point at some fraction of the rectangle: (0, 0) is its lower left corner.</summary>
    public Vector2 PointAt(Vector2 fraction) => Vector2.Transform((fraction - pivot) * Size, WorldMatrix);

    /// <summary>The same as a position on the display, also for what lies in the world.</summary>
    public Vector2 ScreenPointAt(Vector2 fraction) => Vector2.Transform((fraction - pivot) * Size, ScreenMatrix);

    /// <summary>
    /// For layouts: sizes the rectangle and puts its upper left corner somewhere below that of its parent, without
    /// asking for another layout above.
    /// </summary>
    internal void Arrange(float left, float top, Vector2 size)
    {
        var place = new Vector2(left + (pivot.X * size.X), -top - ((1f - pivot.Y) * size.Y));
        if (anchorMin != Corner.TopLeft || anchorMax != Corner.TopLeft || sizeDelta != size || anchoredPosition != place)
        {
            (anchorMin, anchorMax, sizeDelta, anchoredPosition) = (Corner.TopLeft, Corner.TopLeft, size, place);
            MarkMoved();
        }
    }

    /// <summary>For layouts: as <see cref="Size"/>, without asking for another layout above.</summary>
    internal void Resize(Vector2 size)
    {
        var delta = size - ((anchorMax - anchorMin) * ParentSize);
        if (sizeDelta != delta)
        {
            sizeDelta = delta;
            MarkMoved();
        }
    }

    protected internal override Action RememberPlacement()
    {
        var restore = base.RememberPlacement();
        var remembered = (anchorMin, anchorMax, pivot, sizeDelta, anchoredPosition);
        return () =>
        {
            restore();
            (AnchorMin, AnchorMax, Pivot, SizeDelta, AnchoredPosition) = remembered;
        };
    }

    protected override void OnChildrenChanged() => InvalidateLayout();

    private void Set(ref Vector2 field, Vector2 value, bool resizes)
    {
        if (field == value)
        {
            return;
        }

        field = value;
        MarkMoved();
        if (resizes)
        {
            InvalidateLayout();
        }
    }
}
