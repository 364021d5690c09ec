using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Beams of light from the middle, for rewards. They are made to turn: only their edges do, over a light that lies still, for
/// a processor turns a large picture slowly.
/// </summary>
/// <param name="strength">Unlike <see cref="Graphic.Alpha"/> it costs nothing.</param>
public sealed class Rays(float strength = 1f) : Graphic
{
    private const int Count = 16;

    private static readonly SKPath Beams = CreateBeams();

    /// <summary>Edges without steps would take ten times as long; two faint layers a pixel apart hide them as well.</summary>
    private const int Layers = 2;

    private SKImage? light;

    protected override object Content => this;

    protected override bool IsStored => false;

    protected internal override void PaintContent(SKCanvas canvas, float width, float height)
    {
        var place = canvas.TotalMatrix;
        var (middle, rim) = (place.MapPoint(width / 2f, height / 2f), place.MapPoint((width + MathF.Min(width, height)) / 2f, height / 2f));
        var reach = SKPoint.Distance(middle, rim);

        // The length of a turning line is never quite the same.
        if (light is null || MathF.Abs(light.Width - (2f * reach)) > 2f)
        {
            light?.Dispose();
            light = CreateLight(Math.Max(1, (int)MathF.Round(reach)));
        }

        var (x, y, radius) = (MathF.Round(middle.X), MathF.Round(middle.Y), light.Width / 2);
        var angle = MathF.Atan2(rim.Y - middle.Y, rim.X - middle.X);
        for (var i = 0; i < Layers; i++)
        {
            canvas.Save();
            canvas.SetMatrix(SKMatrix.CreateRotation(angle + (1.5f * i / radius)).PostConcat(SKMatrix.CreateScaleTranslation(radius, radius, x, y)));
            canvas.ClipPath(Beams);
            canvas.ResetMatrix();
            canvas.DrawImage(light, x - radius, y - radius, SKSamplingOptions.Default);
            canvas.Restore();
        }
    }

    protected override void OnDisable()
    {
        light?.Dispose();
        light = null;
    }

    private static SKPath CreateBeams()
    {
        using var builder = new SKPathBuilder();
        for (var i = 0; i < Count; i++)
        {
            var (start, end) = (i * MathF.Tau / Count, (i + .5f) * MathF.Tau / Count);
            builder.AddPoly([new(0f, 0f), new(MathF.Cos(start), MathF.Sin(start)), new(MathF.Cos(end), MathF.Sin(end))], true);
        }

        return builder.Detach();
    }

    private SKImage CreateLight(int radius)
    {
        var (middle, color) = (new SKPoint(radius, radius), new SKColor(0xffffe79a));
        using var surface = SKSurface.Create(new SKImageInfo(2 * radius, 2 * radius, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var gradient = SKShader.CreateRadialGradient(
            middle, radius, [color.WithAlpha((byte)(102f * strength / Layers)), color.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var fill = new SKPaint { Shader = gradient, IsDither = true };
        surface.Canvas.DrawPaint(fill);
        return surface.Snapshot();
    }
}
