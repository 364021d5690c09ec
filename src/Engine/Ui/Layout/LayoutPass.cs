/*
 * Settles a rectangle's own size first, then lets its LayoutGroup place the children, then repeats
 * this for each active child. WidthOf and HeightOf answer what size a child should get, and
 * layouts use them both to measure and to arrange. They can recurse, because a child that fits its
 * content asks its own layout, which asks its children in turn.
 */
using System.Numerics;

namespace Quorvel.Engine.Ui;

/// <summary>Brings sizes and places up to date, from the top down and only where something has changed.</summary>
internal static class LayoutPass
{
    public static void Run(RectNode rect)
    {
        // A size changed from outside counts as dirty even when nobody set the flag.
        var isDirty = rect.NeedsLayout || rect.Size != rect.ArrangedSize;
        rect.NeedsLayout = false;
        if (isDirty && rect.Get<ContentFitter>() is { } fitter)
        {
            rect.Resize(FittedSize(rect, fitter));
        }

        // A rectangle that is up to date ends the descent, so a change further down is reached
        // only if the rectangles above it are dirty too.
        if (!isDirty)
        {
            return;
        }

        // Stored after fitting, so that the next pass compares with the final size and does not
        // see the fitting as a change.
        rect.ArrangedSize = rect.Size;
        rect.Get<LayoutGroup>()?.Arrange(rect);
        for (var i = 0; i < rect.Children.Count; i++)
        {
            if (rect.Children[i] is RectNode { Active: true } child)
            {
                Run(child);
            }
        }
    }

    /// <summary>The width that a layout gives to a child.</summary>
    public static float WidthOf(RectNode child) =>
        child.Get<LayoutElement>() is { PreferredWidth: >= 0f } element ? element.PreferredWidth
        : child.Get<ContentFitter>() is { FitsWidth: true } ? ContentWidth(child)
        : child.Width;

    /// <summary>
    /// A set PreferredHeight wins over the content, and the content over the present height.
    /// </summary>
    public static float HeightOf(RectNode child, float width) =>
        child.Get<LayoutElement>() is { PreferredHeight: >= 0f } element ? element.PreferredHeight
        : child.Get<ContentFitter>() is { FitsHeight: true } ? ContentHeight(child, width)
        : child.Height;

    private static Vector2 FittedSize(RectNode rect, ContentFitter fitter)
    {
        var width = fitter.FitsWidth ? WidthOf(rect) : rect.Width;
        // Height is measured at the new width, since a narrower grid may need more rows.
        return new Vector2(width, fitter.FitsHeight ? HeightOf(rect, width) : rect.Height);
    }

    private static float ContentWidth(RectNode rect)
    {
        // -1 stands for no source found; a source that prefers 0 still counts, and the largest
        // wish wins.
        var width = -1f;
        for (var i = 0; i < rect.Components.Count; i++)
        {
            if (rect.Components[i] is ILayoutSource source)
            {
                width = MathF.Max(width, source.PreferredWidth);
            }
        }

        return width < 0f ? rect.Width : width;
    }

    private static float ContentHeight(RectNode rect, float width)
    {
        var height = -1f;
        for (var i = 0; i < rect.Components.Count; i++)
        {
            if (rect.Components[i] is ILayoutSource source)
            {
                height = MathF.Max(height, source.PreferredHeightFor(width));
            }
        }

        return height < 0f ? rect.Height : height;
    }
}
