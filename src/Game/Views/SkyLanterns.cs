using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Paper lanterns that rise out of the dark below the land, far behind it.</summary>
public sealed class SkyLanterns : SceneComponent, IDrawable
{
    private const int Count = 110;

    /// <summary>How much of the camera's way they go along.</summary>
    private const float Follow = .45f;

    /// <summary>World units a second.</summary>
    private const float Rise = .22f;

    /// <summary>The same lanterns come again after so many units in each direction.</summary>
    private static readonly Vector2 field = new(96f, 44f);

    private readonly Sprite lantern = Pictures.Get("Camp@sky_lantern");
    private readonly SKPaint paint = new();

    public DrawLayer Layer => DrawLayer.Ground;

    /// <summary>Behind the land.</summary>
    public int Order => -1;

    public bool IsIn(in Box view) => true;

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        if (Stage.Camera is not { } camera)
        {
            return;
        }

        var (centre, seen) = (camera.Position, camera.HalfExtent.X + 1f);
        var time = (float)(Stage.Clock.Time % 3600.0);
        for (var i = 0; i < Count; i++)
        {
            var depth = .55f + (.1f * (i % 5));
            var place = (Scatter.Point(i) * field) + new Vector2(.5f * MathF.Sin((time * .3f) + i), time * Rise * depth) - (centre * (1f - Follow));
            place = new Vector2(Wrap(place.X, field.X), Wrap(place.Y, field.Y));
            if (MathF.Abs(place.X) > seen)
            {
                continue;
            }

            var size = .019f * depth;
            paint.Color = SKColors.White.WithAlpha((byte)(255f * MathF.Min(1f, depth + .1f) * (.88f + (.12f * MathF.Sin((time * 2.7f) + (i * 2f))))));
            canvas.SetMatrix((Matrix3x2.CreateScale(size, -size) * Matrix3x2.CreateTranslation(centre + place) * toPixels).ToSkia());
            lantern.Draw(canvas, paint);
        }
    }

    protected override void OnDestroy() => paint.Dispose();

    private static float Wrap(float offset, float length) => offset - (length * MathF.Round(offset / length));
}
