/*
 * Lines up active children along one axis, VerticalLayout downwards and HorizontalLayout to the
 * right. Arrange first measures the whole run to find where the alignment lets it start, then
 * walks the children and moves on by size plus Spacing. Measure and Arrange must take child sizes
 * in the same way, or the run would start in the wrong place.
 */
using System.Numerics;

namespace Quorvel.Engine.Ui;

/// <summary>Children one after the other, in their order.</summary>
public abstract class StackLayout : LayoutGroup
{
    private bool stretches;

    /// <summary>Children take the whole breadth across the stack.</summary>
    public bool Stretches
    {
        get => stretches;
        set => Set(ref stretches, value);
    }
}

/// <summary>A column.</summary>
public sealed class VerticalLayout : StackLayout
{
    public override float PreferredWidth
    {
        get
        {
            var width = 0f;
            for (var i = 0; i < Node.Children.Count; i++)
            {
                // Skipped children leave the width as it is, so a column without active children
                // asks for its padding only.
                width = ChildAt(Node, i) is { } child ? MathF.Max(width, LayoutPass.WidthOf(child)) : width;
            }

            return width + Padding.Horizontal;
        }
    }

    /// <summary>
    /// The width matters because children that fit their height are measured at the width they will
    /// get.
    /// </summary>
    public override float PreferredHeightFor(float width) => Measure(width - Padding.Horizontal) + Padding.Vertical;

    internal override void Arrange(RectNode rect)
    {
        var inner = rect.Size - new Vector2(Padding.Horizontal, Padding.Vertical);
        // Y is turned round because places count from the top: with 100 free, Alignment.Y 1 starts
        // at the padding, .5 lies 50 lower and 0 lies 100 lower.
        var top = Padding.Top + ((1f - Alignment.Y) * (inner.Y - Measure(inner.X)));
        for (var i = 0; i < rect.Children.Count; i++)
        {
            if (ChildAt(rect, i) is { } child)
            {
                // Width comes first because the height may depend on it. Stretching overrides even
                // a width set by a LayoutElement.
                var width = Stretches ? inner.X : LayoutPass.WidthOf(child);
                var height = LayoutPass.HeightOf(child, width);
                child.Arrange(Padding.Left + (Alignment.X * (inner.X - width)), top, new Vector2(width, height));
                top += height + Spacing;
            }
        }
    }

    private float Measure(float innerWidth)
    {
        // Starts one Spacing short to cancel the one after the last child: heights 40 and 60 with
        // Spacing 10 give -10 + 50 + 70 = 110. With no children the negative rest is raised to 0
        // at the end.
        var used = -Spacing;
        for (var i = 0; i < Node.Children.Count; i++)
        {
            if (ChildAt(Node, i) is { } child)
            {
                used += LayoutPass.HeightOf(child, Stretches ? innerWidth : LayoutPass.WidthOf(child)) + Spacing;
            }
        }

        return MathF.Max(used, 0f);
    }
}

/// <summary>A row.</summary>
public sealed class HorizontalLayout : StackLayout
{
    public override float PreferredWidth => Measure() + Padding.Horizontal;

    /// <summary>
    /// The given width plays no part, since a row lets each child keep the width it asks for.
    /// </summary>
    public override float PreferredHeightFor(float width)
    {
        var height = 0f;
        for (var i = 0; i < Node.Children.Count; i++)
        {
            height = ChildAt(Node, i) is { } child ? MathF.Max(height, LayoutPass.HeightOf(child, LayoutPass.WidthOf(child))) : height;
        }

        return height + Padding.Vertical;
    }

    internal override void Arrange(RectNode rect)
    {
        var inner = rect.Size - new Vector2(Padding.Horizontal, Padding.Vertical);
        // X needs no turning round: 0 starts at the left padding, 1 ends at the right one.
        var left = Padding.Left + (Alignment.X * (inner.X - Measure()));
        for (var i = 0; i < rect.Children.Count; i++)
        {
            if (ChildAt(rect, i) is { } child)
            {
                var width = LayoutPass.WidthOf(child);
                // Stretching changes heights only, so Measure can ignore it here.
                var height = Stretches ? inner.Y : LayoutPass.HeightOf(child, width);
                child.Arrange(left, Padding.Top + ((1f - Alignment.Y) * (inner.Y - height)), new Vector2(width, height));
                left += width + Spacing;
            }
        }
    }

    private float Measure()
    {
        var used = -Spacing;
        for (var i = 0; i < Node.Children.Count; i++)
        {
            if (ChildAt(Node, i) is { } child)
            {
                used += LayoutPass.WidthOf(child) + Spacing;
            }
        }

        return MathF.Max(used, 0f);
    }
}
