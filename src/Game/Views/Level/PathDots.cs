/*
 * Draws evenly spaced dots along the points that LineViewController fills in. Draw walks from the
 * last point to the first and carries what is left of a step over each corner, so the spacing also
 * holds round bends.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Dots along a way, counted from its end, so that they stand still while the way is flown.</summary>
public sealed class PathDots : SceneComponent, IDrawable
{
    private const float Distance = .24f;

    private readonly Sprite dot = Pictures.Get("Level@path_dot");
    private readonly SKPaint paint = new();
    private readonly List<Vector2> points = [];

    public DrawLayer Layer => LevelOrder.Moving;

    public int Order => LevelOrder.Path;

    /// <summary>In the world.</summary>
    public List<Vector2> Points => points;

    public bool IsIn(in Box view) => points.Count > 1;

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        // The first dot lies one step before the end, which leaves the end itself free.
        var next = Distance;
        for (var i = points.Count - 1; i > 0; i--)
        {
            var (end, start) = (points[i], points[i - 1]);
            var length = Vector2.Distance(start, end);
            // On a stretch of .6 dots fall at .24 and .48, and next stands at .72, so .12 is left
            // for the following stretch. Next stays above 0, so a stretch of no length is skipped
            // and not divided by.
            for (; next <= length; next += Distance)
            {
                Draw(canvas, toPixels, Vector2.Lerp(end, start, next / length));
            }

            next -= length;
        }
    }

    protected override void OnReset() => points.Clear();

    protected override void OnDestroy() => paint.Dispose();

    private void Draw(SKCanvas canvas, in Matrix3x2 toPixels, Vector2 place)
    {
        // Makes 100 units of the picture one world unit, and flips Y because Skia's runs
        // downwards.
        canvas.SetMatrix((Matrix3x2.CreateScale(.01f, -.01f) * Matrix3x2.CreateTranslation(place) * toPixels).ToSkia());
        dot.Draw(canvas, paint);
    }
}
