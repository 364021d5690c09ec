using System.Numerics;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Draws the nodes below a root: by layer, then order, then depth, then height of the whole object in the world, then
/// place in the tree. One renderer serves one picture at a time and reuses its lists.
/// </summary>
public sealed class SceneRenderer
{
    private readonly List<Item> items = [];
    private readonly HashSet<IDrawable> broken = [];
    private Box view;
    private bool isScreen;

    /// <summary>The matrix leads from the world, y up, to the canvas's pixels. Draws everything but the screen's interface.</summary>
    public void DrawWorld(SKCanvas canvas, SceneNode root, in Box visible, in Matrix3x2 toPixels)
    {
        view = visible;
        Draw(canvas, root, toPixels, screen: false);
    }

    /// <summary>Draws the interface that is fixed to the screen; the matrix leads from the display's pixels, y up, to the canvas's.</summary>
    public void DrawScreen(SKCanvas canvas, SceneNode root, Vector2 size, in Matrix3x2 toPixels)
    {
        view = new Box(Vector2.Zero, size);
        Draw(canvas, root, toPixels, screen: true);
    }

    private void Draw(SKCanvas canvas, SceneNode root, in Matrix3x2 toPixels, bool screen)
    {
        isScreen = screen;
        items.Clear();
        Collect(root, null, null);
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
        items.Clear();
    }

    private void Collect(SceneNode node, SceneNode? viewRoot, ClipShape? clip)
    {
        if (!node.Active)
        {
            return;
        }

        // The bounds of a for loop: an enumerator per node costs more than all else here.
        var components = node.Components;
        var ownsChildren = false;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.Enabled)
            {
                continue;
            }

            if (component is IViewRoot)
            {
                viewRoot ??= node;
            }
            else if (component is ClipShape shape)
            {
                clip = shape;
            }

            if (component is IDrawable drawable)
            {
                ownsChildren |= drawable.DrawsChildren;
                if (drawable.Layer == DrawLayer.Screen == isScreen && drawable.IsIn(view))
                {
                    var root = viewRoot ?? node;
                    items.Add(new Item(drawable, clip, node.WorldDepth, root.WorldMatrix.M32, items.Count));
                }
            }
        }

        if (ownsChildren)
        {
            return;
        }

        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
        {
            Collect(children[i], viewRoot, clip);
        }
    }

    private readonly struct Item(IDrawable drawable, ClipShape? clip, float depth, float height, int place) : IComparable<Item>
    {
        private readonly ulong first = ((ulong)drawable.Layer << 56)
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
