using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Darkens the sky behind the upper edge of the screen: numbers must stay readable over white fog.</summary>
internal sealed record TopShade : Part
{
    public const float Height = 300f;

    private static readonly Gradient Night = new("#211a5cc8, #27206e88 .4, #27206e00");

    public override float Bleed => 0f;

    public override float EndWidth(float height) => 0f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var shader = Night.Down(0f, height);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawPaint(paint);
    }
}
