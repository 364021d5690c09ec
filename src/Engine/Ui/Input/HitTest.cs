using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>Walks the interface from front to back and finds the graphics under a point.</summary>
internal static class HitTest
{
    /// <summary>Adds the hits to the list, the front one first; without a list, stops at the first.</summary>
    public static Graphic? Find(UiRoot root, Vector2 screenPoint, List<Graphic>? all = null)
    {
        Graphic? first = null;
        for (var i = root.Canvases.Count - 1; i >= 0; i--)
        {
            var canvas = root.Canvases[i];
            if (!Matrix3x2.Invert(canvas.ToScreen, out var toWorld) || !IsReachable(canvas.Node.Parent))
            {
                continue;
            }

            var hit = Walk(canvas.Node, Vector2.Transform(screenPoint, toWorld), all, isRoot: true);
            first ??= hit;
            if (first is not null && all is null)
            {
                return first;
            }
        }

        return first;
    }

    private static Graphic? Walk(SceneNode node, Vector2 point, List<Graphic>? all, bool isRoot = false)
    {
        if (!node.Active || (!isRoot && node.Get<UiCanvas>() is not null) || !LetsThrough(node, point))
        {
            return null;
        }

        Graphic? first = null;
        for (var i = node.Children.Count - 1; i >= 0; i--)
        {
            var hit = Walk(node.Children[i], point, all);
            first ??= hit;
            if (first is not null && all is null)
            {
                return first;
            }
        }

        for (var i = node.Components.Count - 1; i >= 0; i--)
        {
            if (node.Components[i] is Graphic { IsHitTarget: true, Enabled: true } graphic && graphic.IsHitBy(point))
            {
                first ??= graphic;
                all?.Add(graphic);
                if (all is null)
                {
                    return first;
                }
            }
        }

        return first;
    }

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
