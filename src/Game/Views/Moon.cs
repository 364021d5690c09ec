using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>The moon behind the camp. It goes along with the view, nearly as far as the sky, and never shines up from under the land.</summary>
public sealed class Moon : SceneComponent, IDrawable, IStepped
{
    /// <summary>From the middle of the view to its edges.</summary>
    private static readonly Vector2 place = new(.84f, .4f);

    /// <summary>How much it stays behind the view, for each unit of its way.</summary>
    private const float Lag = .004f;

    /// <summary>Of half the shorter side of the view; the drawing's moon is two units wide.</summary>
    private const float Radius = .15f;

    /// <summary>How fast it fades, per second.</summary>
    private const float Haste = 4f;

    /// <summary>Less than a cell's height.</summary>
    private const float StepOfSight = 1.5f;

    private const int MostSteps = 40;

    private readonly Sprite moon = Pictures.Get("Camp@moon");
    private readonly SKPaint paint = new();
    private float alpha = 1f;

    public DrawLayer Layer => DrawLayer.Ground;

    /// <summary>Behind the lanterns.</summary>
    public int Order => -2;

    public bool IsIn(in Box view) => true;

    public void Step()
    {
        if (Stage.Camera is { } camera && CampBoard.Grid is { } grid)
        {
            var change = Haste * Stage.Clock.DeltaTime;
            alpha = Math.Clamp(alpha + (IsUnderLand(grid, camera) ? -change : change), 0f, 1f);
        }
    }

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        if (alpha == 0f || Stage.Camera is not { } camera)
        {
            return;
        }

        // Its size never changes, however far the view zooms, so that its pixels are made once.
        var size = .005f * Radius * MathF.Min(Stage.Display.Width, Stage.Display.Height);
        var middle = Vector2.Transform(PlaceFor(camera), toPixels);
        paint.Color = SKColors.White.WithAlpha((byte)(255f * alpha));
        moon.DrawFitted(canvas, new Matrix3x2(size, 0f, 0f, size, middle.X, middle.Y), Matrix3x2.Identity, paint, Stage.Clock.Frame);
    }

    protected override void OnDestroy() => paint.Dispose();

    private static Vector2 PlaceFor(Camera camera) => camera.Position + (camera.HalfExtent * (place - (Lag * camera.Position)));

    /// <summary>In a gap between lands it would look like something that lies there.</summary>
    private static bool IsUnderLand(EntityGrid grid, Camera camera)
    {
        var middle = PlaceFor(camera);
        var radius = Radius * MathF.Min(camera.HalfExtent.X, camera.HalfExtent.Y);
        for (var side = -1; side <= 1; side++)
        {
            for (var i = 0; i < MostSteps; i++)
            {
                var point = middle + new Vector2(side * radius, radius + (i * StepOfSight));
                if (grid.Get(CampBoard.Tiles, grid.Presenter.GetGridPosition(point), out _))
                {
                    return true;
                }
            }
        }

        return false;
    }
}
