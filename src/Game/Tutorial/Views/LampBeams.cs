using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Two beams from the middle of its rectangle that turn with the lamp and make bright what they meet.</summary>
internal sealed class LampBeams : Graphic
{
    private const float Scale = 4.2f;

    /// <summary>Degrees a second.</summary>
    private const float Speed = 9f;

    private readonly Sprite beam = Pictures.Get("Camp@light_beam");
    private readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus, Color = SKColors.White.WithAlpha(150) };

    protected override object Content => this;

    protected override bool IsStored => false;

    protected override float Bleed => 2000f;

    protected override void PaintContent(SKCanvas canvas, float width, float height)
    {
        var save = canvas.Save();
        canvas.Translate(width / 2f, height / 2f);
        canvas.RotateDegrees((float)(Stage.Clock.RealTime * Speed % 360.0));
        canvas.Scale(Scale);
        beam.Draw(canvas, paint);
        canvas.RestoreToCount(save);
    }
}
