using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Draws one tree of rectangles: parents first, siblings in their order. It first lists what is to be seen, so that all
/// new pieces can be painted at once, then draws the list.
/// </summary>
internal sealed class DrawPass
{
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    private readonly SKPaint layerPaint = new();
    private readonly List<Step> steps = [];
    private Matrix3x2 toDevice;
    private Box visible;
    private Graphic? divide;
    private bool isSkipping;

    private enum Action
    {
        Draw,
        Clip,
        StartLayer,
        Restore,
    }

    public RasterCache Cache { get; } = new();

    /// <summary>Pixels for each canvas unit where nothing is scaled.</summary>
    public float NominalScale { get; private set; }

    /// <summary>From now on draws only what comes up to a graphic and with it, or only what comes after it.</summary>
    /// <param name="at">None for everything again.</param>
    public void Divide(Graphic? at, bool isAfter) => (divide, isSkipping) = (at, isAfter);

    /// <summary>The matrix leads from the world of nodes, y up, to the pixels of the canvas.</summary>
    public void Run(SKCanvas canvas, SceneNode root, in Matrix3x2 worldToDevice)
    {
        toDevice = worldToDevice;
        NominalScale = (root.WorldMatrix * worldToDevice).Scale();
        var bounds = canvas.DeviceClipBounds;
        visible = new Box(new Vector2(bounds.Left, bounds.Top), new Vector2(bounds.Right, bounds.Bottom));

        // Here and not at the end, which a graphic that fails keeps the pass from reaching.
        steps.Clear();
        List(root, AlphaAbove(root), isRoot: true);
        Cache.PaintNew();

        var save = canvas.Save();
        foreach (var step in steps)
        {
            if (!isSkipping)
            {
                Execute(canvas, step);
            }

            isSkipping ^= divide is not null && step.Part == divide;
        }

        canvas.RestoreToCount(save);
    }

    /// <summary>What the groups above a node leave of it.</summary>
    public static float AlphaAbove(SceneNode root)
    {
        var alpha = 1f;
        for (var node = root.Parent; node is not null; node = node.Parent)
        {
            alpha *= node.Get<OpacityGroup>()?.Alpha ?? 1f;
        }

        return alpha;
    }

    private void Execute(SKCanvas canvas, in Step step)
    {
        switch (step.Action)
        {
            case Action.Draw:
                ((Graphic)step.Part!).Draw(canvas, step.ToDevice, step.Alpha);
                break;
            case Action.Clip:
                canvas.Save();
                canvas.SetMatrix(step.ToDevice.ToSkia());
                ((ClipArea)step.Part!).Apply(canvas);
                break;
            case Action.StartLayer:
                layerPaint.Color = SKColors.White.WithAlpha((byte)(255f * step.Alpha));
                canvas.SaveLayer(layerPaint);
                break;
            case Action.Restore:
                canvas.Restore();
                break;
        }
    }

    private void List(SceneNode node, float alpha, bool isRoot = false)
    {
        if (!node.Active || (!isRoot && node.Get<UiCanvas>() is not null))
        {
            return;
        }

        ClipArea? clip = null;
        var place = node is RectNode rect ? ToDevice(rect) : default;
        var isLayer = false;
        if (node.Get<OpacityGroup>() is { Enabled: true, Alpha: < 1f } group)
        {
            if (alpha * group.Alpha < 1f / 512f)
            {
                return;
            }

            isLayer = group.FadesAsOne;
            if (isLayer)
            {
                steps.Add(new Step(Action.StartLayer, group, place, alpha * group.Alpha));
            }

            alpha = isLayer ? 1f : alpha * group.Alpha;
        }

        for (var i = 0; i < node.Components.Count; i++)
        {
            switch (node.Components[i])
            {
                case { Enabled: false }:
                    break;
                case Graphic graphic:
                    Add(graphic, place, alpha);
                    break;
                case ClipArea found:
                    clip = found;
                    break;
            }
        }

        var outside = visible;
        if (clip is not null)
        {
            visible = visible.Intersect(clip.Area.Transform(place));
            steps.Add(new Step(Action.Clip, clip, place, 1f));
        }

        for (var i = 0; i < node.Children.Count; i++)
        {
            List(node.Children[i], alpha);
        }

        if (clip is not null)
        {
            steps.Add(new Step(Action.Restore, null, place, 1f));
            visible = outside;
        }

        if (isLayer)
        {
            steps.Add(new Step(Action.Restore, null, place, 1f));
        }
    }

    private void Add(Graphic graphic, in Matrix3x2 place, float alpha)
    {
        if (graphic.IsToBeSeen(alpha) && graphic.Area.Transform(place).Touches(visible))
        {
            graphic.Prepare(this, place);
            steps.Add(new Step(Action.Draw, graphic, place, alpha));
        }
    }

    /// <summary>From the painting space of a rectangle, y down from its upper left corner, to pixels.</summary>
    private Matrix3x2 ToDevice(RectNode rect)
    {
        var size = rect.Size;
        return new Matrix3x2(1f, 0f, 0f, -1f, -rect.Pivot.X * size.X, (1f - rect.Pivot.Y) * size.Y) * rect.WorldMatrix * toDevice;
    }

    private readonly record struct Step(Action Action, SceneComponent? Part, Matrix3x2 ToDevice, float Alpha);
}
