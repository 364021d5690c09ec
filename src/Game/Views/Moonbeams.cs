using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Pale light that falls in slanted beams over the grove. It moves a little with the view, as if far above.</summary>
public sealed class Moonbeams : SceneComponent, IDrawable
{
    /// <summary>How much of the camera's way the beams go along.</summary>
    private const float Follow = .75f;

    /// <summary>The same beams come again after so many units.</summary>
    private const float Repeat = 16f;

    private const float Width = 12.8f;

    private readonly Sprite beams = Pictures.Get("Camp@moonbeams");
    private readonly SKPaint paint = new();

    public DrawLayer Layer => DrawLayer.Object;

    public int Order => 9;

    public bool IsIn(in Box view) => true;

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        if (Stage.Camera is not { } camera)
        {
            return;
        }

        var time = (float)(Stage.Clock.Time % 3600.0);
        paint.Color = SKColors.White.WithAlpha((byte)(255f * (.8f + (.2f * MathF.Sin(time * .4f)))));

        // From the first ones that reach into the view on its left side.
        var (left, right) = (camera.Position.X - camera.HalfExtent.X - Width, camera.Position.X + camera.HalfExtent.X);
        for (var x = left + Wrap((camera.Position.X * Follow) - left); x < right; x += Repeat)
        {
            var place = new Matrix3x2(.01f, 0f, 0f, -.01f, x, camera.Position.Y + camera.Size + 1f);
            beams.DrawFitted(canvas, place, toPixels, paint, Stage.Clock.Frame);
        }
    }

    protected override void OnDestroy() => paint.Dispose();

    private static float Wrap(float way) => way - (Repeat * MathF.Floor(way / Repeat));
}
