using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Draws the world below a root: by layer, then order, then depth, then height of the whole object in the world, then
/// place in the tree. One renderer serves one picture at a time and reuses its lists.
/// </summary>
public sealed class SceneRenderer
{
    /// <summary>No part of an object lies farther from its root.</summary>
    private static readonly Vector2 reach = new(8f);

    private readonly List<Item> items = [];
    private readonly HashSet<IDrawable> broken = [];
    private Box visible;
    private Box neighbourhood;

    /// <param name="view">The part of the world that is seen.</param>
    /// <param name="toPixels">From the world, y up, to the canvas's pixels.</param>
    public void DrawWorld(SKCanvas canvas, SceneNode root, in Box view, in Matrix3x2 toPixels)
    {
        visible = view;
        neighbourhood = new Box(view.Min - reach, view.Max + reach);
        items.Clear();
        Look(root, null, null);
        items.Sort(static (a, b) => a.CompareTo(b));

        var save = canvas.Save();
        ClipShape? current = null;
        foreach (var item in items)
        {
            if (item.Clip != current)
            {
                canvas.RestoreToCount(save);
                save = canvas.Save();
                item.Clip?.Apply(canvas, toPixels);
                current = item.Clip;
            }

            try
            {
                item.Drawable.Draw(canvas, toPixels);
            }
            catch (Exception exception) when (broken.Add(item.Drawable))
            {
                EngineLog.Error($"{item.Drawable.GetType().Name} cannot be drawn", exception);
            }
            catch
            {
                // Told once; it would fill the log with every frame.
            }
        }

        canvas.RestoreToCount(save);
    }

    /// <summary>Draws that part of the world so that it fills the canvas.</summary>
    public void DrawArea(SKCanvas canvas, SceneNode root, in Box area, int width, int height) =>
        DrawWorld(canvas, root, area, Matrix3x2.CreateTranslation(-area.Min.X, -area.Max.Y) * Matrix3x2.CreateScale(width / area.Size.X, -height / area.Size.Y));

    private void Look(SceneNode node, SceneNode? viewRoot, ClipShape? clip)
    {
        if (node.Drawing is { } components)
        {
            // The bounds of a for loop: an enumerator per node costs more than all else here.
            for (var i = 0; i < components.Count; i++)
            {
                switch (components[i])
                {
                    case { Enabled: false }:
                        break;
                    case IViewRoot when viewRoot is null:
                        viewRoot = node;
                        if (!neighbourhood.Contains(node.WorldMatrix.Translation))
                        {
                            return;
                        }

                        break;
                    case ClipShape shape:
                        clip = shape;
                        break;
                    case IDrawable drawable:
                        Add(drawable, node, viewRoot ?? node, clip);
                        if (drawable.DrawsChildren)
                        {
                            return;
                        }

                        break;
                }
            }
        }

        var children = node.ChildList;
        for (var i = 0; i < children.Count; i++)
        {
            // Here, as most nodes of the camp are put away and a call for each would be a third of the time.
            if (children[i].Active)
            {
                Look(children[i], viewRoot, clip);
            }
        }
    }

    private void Add(IDrawable drawable, SceneNode node, SceneNode viewRoot, ClipShape? clip)
    {
        if (drawable.IsIn(visible))
        {
            var depth = node.WorldDepth;
            var layer = drawable.Layer == DrawLayer.Object && depth < 0f ? DrawLayer.Hovering : drawable.Layer;
            items.Add(new Item(drawable, layer, clip, depth, viewRoot.WorldMatrix.M32, items.Count));
        }
    }

    private readonly struct Item(IDrawable drawable, DrawLayer layer, ClipShape? clip, float depth, float height, int place) : IComparable<Item>
    {
        private readonly ulong first = ((ulong)layer << 56)
            | ((ulong)(uint)Math.Clamp(drawable.Order + 0x8000, 0, 0xffff) << 32)
            | ~Sortable(depth);

        private readonly ulong second = ((ulong)~Sortable(height) << 32) | (uint)place;

        public IDrawable Drawable { get; } = drawable;

        public ClipShape? Clip { get; } = clip;

        public int CompareTo(Item other) => first != other.first ? first.CompareTo(other.first) : second.CompareTo(other.second);

        /// <summary>Whole numbers in the order of the floats.</summary>
        private static uint Sortable(float value)
        {
            var bits = BitConverter.SingleToUInt32Bits(value + 0f);
            return (bits & 0x80000000u) != 0 ? ~bits : bits | 0x80000000u;
        }
    }
}
