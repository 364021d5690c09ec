/*
 * Draws drifting, blinking fireflies around the camera without storing any of them. Draw works out
 * each lit one anew from its index and the clock: a scattered point in the field, plus Drift,
 * taken relative to the camera and wrapped to the copy nearest to it. Those that are dark, or
 * beyond the view to the left or right, are skipped before they cost a draw.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Fireflies over the grove. However far the view moves, there are some in it.</summary>
public sealed class GroveAir : SceneComponent, IDrawable
{
    private const int Count = 220;

    /// <summary>The same fireflies fly again after so many units in each direction.</summary>
    private static readonly Vector2 field = new(96f, 36f);

    private readonly Sprite firefly = Pictures.Get("Camp@firefly");
    private readonly SKPaint paint = new();

    public DrawLayer Layer => DrawLayer.Object;

    public int Order => 10;

    public bool IsIn(in Box view) => true;

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        if (Stage.Camera is not { } camera)
        {
            return;
        }

        var (centre, seen) = (camera.Position, camera.HalfExtent.X + 1f);
        // Kept below an hour, since a float grows too coarse for smooth movement as the seconds
        // add up.
        var time = (float)(Stage.Clock.Time % 3600.0);
        for (var i = 0; i < Count; i++)
        {
            var light = MathF.Sin((time * (.5f + (.05f * (i % 7)))) + (i * 1.7f));
            if (light <= 0f)
            {
                continue;
            }

            var place = Wrap((Scatter.Point(i) * field) + Drift(time, i) - centre);
            if (MathF.Abs(place.X) > seen)
            {
                continue;
            }

            var size = .006f + (.001f * (i % 5));
            paint.Color = SKColors.White.WithAlpha((byte)(255f * light));
            canvas.SetMatrix((Matrix3x2.CreateScale(size, -size) * Matrix3x2.CreateTranslation(centre + place) * toPixels).ToSkia());
            firefly.Draw(canvas, paint);
        }
    }

    protected override void OnDestroy() => paint.Dispose();

    private static Vector2 Drift(float time, int index) =>
        new(MathF.Sin((time * .23f) + index) * 1.2f, MathF.Cos((time * .31f) + (index * 2f)) * .9f);

    private static Vector2 Wrap(Vector2 offset) => new(Wrap(offset.X, field.X), Wrap(offset.Y, field.Y));

    /// <summary>
    /// Takes off whole lengths until the offset lies within half a length of zero: with 96, an
    /// offset of 50 becomes -46 and 100 becomes 4.
    /// </summary>
    private static float Wrap(float offset, float length) => offset - (length * MathF.Round(offset / length));
}
