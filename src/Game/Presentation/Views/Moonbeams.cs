using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Pale light that falls in slanted beams over the grove. It moves a little with the view, as if far above.</summary>
public sealed class Moonbeams : SceneComponent, IDrawable
{
    private const float Length = 21f;

    /// <summary>How far a beam goes to the right on its way down.</summary>
    private const float Slant = 8f;

    /// <summary>How much of the camera's way the beams go along.</summary>
    private const float Follow = .75f;

    /// <summary>The same beams come again after so many units.</summary>
    private const float Repeat = 16f;

    /// <summary>Where each beam begins, how wide it is and how bright.</summary>
    private static readonly (float Place, float Width, float Light)[] beams = [(-14.8f, 1.1f, .8f), (-12.6f, 2.6f, 1f)];

    private readonly SKPaint paint = new() { BlendMode = SKBlendMode.Screen, Shader = CreateLight() };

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
        var top = new Vector2(camera.Position.X * Follow, camera.Position.Y + camera.Size + 1f);
        for (var i = 0; i < beams.Length; i++)
        {
            var (place, width, light) = beams[i];
            paint.Color = SKColors.White.WithAlpha((byte)(255f * light * (.8f + (.2f * MathF.Sin((time * .4f) + (i * 2f))))));

            // From the first one that reaches into the view on its left side.
            var (left, right) = (camera.Position.X - camera.HalfExtent.X - Slant - width, camera.Position.X + camera.HalfExtent.X);
            for (var x = left + Wrap(top.X + place - left); x < right; x += Repeat)
            {
                var shape = new Matrix3x2(width, 0f, -Slant, Length, x, top.Y);
                canvas.SetMatrix((shape * toPixels).ToSkia());
                canvas.DrawRect(0f, -1f, 1f, 1f, paint);
            }
        }
    }

    protected override void OnDestroy() => paint.Dispose();

    private static float Wrap(float way) => way - (Repeat * MathF.Floor(way / Repeat));

    /// <summary>For a beam one unit wide and high: soft at its sides, gone at its lower end.</summary>
    private static SKShader CreateLight()
    {
        using var sides = SKShader.CreateLinearGradient(
            SKPoint.Empty, new SKPoint(1f, 0f), [new(0x00ffffff), new(0xffffffff), new(0xffffffff), new(0x00ffffff)], [0f, .3f, .6f, 1f], SKShaderTileMode.Clamp);
        using var fall = SKShader.CreateLinearGradient(
            SKPoint.Empty, new SKPoint(0f, -1f), [new(0x58d8ddfb), new(0x3cd8ddfb), new(0x00d8ddfb)], [0f, .5f, 1f], SKShaderTileMode.Clamp);
        return SKShader.CreateCompose(fall, sides, SKBlendMode.Modulate);
    }
}
