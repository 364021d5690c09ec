using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>Draws one tree of rectangles: parents first, siblings in their order.</summary>
internal sealed class DrawPass
{
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    private static readonly SKPaint MaskPaint = new() { BlendMode = SKBlendMode.DstIn };

    private Matrix3x2 toDevice;

    public SKCanvas Canvas { get; private set; } = null!;

    public RasterCache Cache { get; } = new();

    /// <summary>Pixels for each canvas unit where nothing is scaled.</summary>
    public float NominalScale { get; private set; }

    /// <summary>The matrix leads from the world of nodes, y up, to the pixels of the canvas.</summary>
    public void Run(SKCanvas canvas, SceneNode root, in Matrix3x2 worldToDevice)
    {
        (Canvas, toDevice) = (canvas, worldToDevice);
        NominalScale = (root.WorldMatrix * worldToDevice).Scale();
        var save = canvas.Save();
        Draw(root, AlphaAbove(root), isRoot: true);
        canvas.RestoreToCount(save);
    }

    /// <summary>Pieces far larger than the screen would cost more memory than they save time.</summary>
    public bool IsTooLarge(in RasterKey key) => key.Width * key.Height * key.Scale * key.Scale > 24e6f;

    private static float AlphaAbove(SceneNode root)
    {
        var alpha = 1f;
        for (var node = root.Parent; node is not null; node = node.Parent)
        {
            alpha *= node.Get<OpacityGroup>()?.Alpha ?? 1f;
        }

        return alpha;
    }

    private void Draw(SceneNode node, float alpha, bool isRoot = false)
    {
        if (!node.Active || (!isRoot && node.Get<UiCanvas>() is not null))
        {
            return;
        }

        var save = -1;
        GraphicMask? mask = null;
        for (var i = 0; i < node.Components.Count; i++)
        {
            switch (node.Components[i])
            {
                case { Enabled: false }:
                    break;
                case OpacityGroup group:
                    alpha *= group.Alpha;
                    if (alpha < 1f / 512f)
                    {
                        return;
                    }

                    break;
                case Graphic graphic when node is RectNode rect:
                    graphic.Draw(this, ToDevice(rect), alpha);
                    break;
                case ClipArea clip when node is RectNode rect:
                    save = save < 0 ? Canvas.Save() : save;
                    Canvas.SetMatrix(ToDevice(rect).ToSkia());
                    clip.Apply(Canvas, rect.Size);
                    break;
                case GraphicMask found:
                    mask = found;
                    break;
            }
        }

        if (mask is not null)
        {
            save = save < 0 ? Canvas.Save() : save;
            Canvas.SaveLayer();
        }

        for (var i = 0; i < node.Children.Count; i++)
        {
            Draw(node.Children[i], alpha);
        }

        if (mask is not null && node is RectNode masked)
        {
            Canvas.SaveLayer(MaskPaint);
            mask.Shape.Draw(this, ToDevice(masked), 1f);
        }

        if (save >= 0)
        {
            Canvas.RestoreToCount(save);
        }
    }

    /// <summary>From the painting space of a rectangle, y down from its upper left corner, to pixels.</summary>
    private Matrix3x2 ToDevice(RectNode rect)
    {
        var size = rect.Size;
        return new Matrix3x2(1f, 0f, 0f, -1f, -rect.Pivot.X * size.X, (1f - rect.Pivot.Y) * size.Y) * rect.WorldMatrix * toDevice;
    }
}
