using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>The moon behind the camp. It goes along with the view, nearly as far as the sky.</summary>
public sealed class Moon : SceneComponent, IDrawable
{
    /// <summary>From the middle of the view to its edges.</summary>
    private static readonly Vector2 place = new(.84f, .4f);

    /// <summary>How much it stays behind the view, for each unit of its way.</summary>
    private const float Lag = .004f;

    /// <summary>Of half the shorter side of the view; the drawing's moon is two units wide.</summary>
    private const float Radius = .15f;

    private readonly Sprite moon = Pictures.Get("Camp@moon");
    private readonly SKPaint paint = new();

    public DrawLayer Layer => DrawLayer.Ground;

    /// <summary>Behind the lanterns.</summary>
    public int Order => -2;

    public bool IsIn(in Box view) => true;

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        if (Stage.Camera is not { } camera)
        {
            return;
        }

        // Its size never changes, however far the view zooms, so that its pixels are made once.
        var size = .005f * Radius * MathF.Min(Stage.Display.Width, Stage.Display.Height);
        var middle = Vector2.Transform(camera.Position + (camera.HalfExtent * (place - (Lag * camera.Position))), toPixels);
        moon.DrawFitted(canvas, new Matrix3x2(size, 0f, 0f, size, middle.X, middle.Y), Matrix3x2.Identity, paint, Stage.Clock.Frame);
    }

    protected override void OnDestroy() => paint.Dispose();
}
