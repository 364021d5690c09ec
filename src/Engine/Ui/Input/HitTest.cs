/*
 * Canvases are tried from last to first, each with the screen point carried into its own world
 * units. Within a canvas a recursive walk asks children before the node itself, and later siblings
 * and components before earlier ones, so the first hit ends the search.
 */
using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>Walks the interface from front to back and finds the graphics under a point.</summary>
internal static class HitTest
{
    /// <summary>The foremost graphic there that pointers hit.</summary>
    public static Graphic? Find(UiRoot root, Vector2 screenPoint)
    {
        for (var i = root.Canvases.Count - 1; i >= 0; i--)
        {
            var canvas = root.Canvases[i];
            // A canvas whose matrix has no inverse, as at scale 0, cannot place the point and is
            // passed over.
            if (!Matrix3x2.Invert(canvas.ToScreen, out var toWorld) || !IsReachable(canvas.Node.Parent))
            {
                continue;
            }

            if (Walk(canvas.Node, Vector2.Transform(screenPoint, toWorld), isRoot: true) is { } hit)
            {
                return hit;
            }
        }

        return null;
    }

    /// <summary>
    /// Nested canvases are left out, as Find takes the entries of the canvas list one by one with
    /// their own matrices; isRoot keeps the starting canvas from excluding itself.
    /// </summary>
    private static Graphic? Walk(SceneNode node, Vector2 point, bool isRoot = false)
    {
        if (!node.Active || (!isRoot && node.Get<UiCanvas>() is not null) || !LetsThrough(node, point))
        {
            return null;
        }

        for (var i = node.Children.Count - 1; i >= 0; i--)
        {
            if (Walk(node.Children[i], point) is { } hit)
            {
                return hit;
            }
        }

        for (var i = node.Components.Count - 1; i >= 0; i--)
        {
            if (node.Components[i] is Graphic { IsHitTarget: true, Enabled: true } graphic && graphic.IsHitBy(point))
            {
                return graphic;
            }
        }

        return null;
    }

    /// <summary>
    /// Asked before the children, so one refusal hides the whole branch, even graphics that reach
    /// outside the node.
    /// </summary>
    private static bool LetsThrough(SceneNode node, Vector2 point)
    {
        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is OpacityGroup { BlocksPointers: false } || (node.Components[i] is IHitFilter filter && !filter.Accepts(point)))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// The walk starts at the canvas, so groups further up that let pointers pass have to be looked
    /// for here.
    /// </summary>
    private static bool IsReachable(SceneNode? node)
    {
        for (; node is not null; node = node.Parent)
        {
            if (node.Get<OpacityGroup>() is { BlocksPointers: false })
            {
                return false;
            }
        }

        return true;
    }
}
