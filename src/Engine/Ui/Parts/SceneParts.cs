using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>A window into the night for something special: sky, beams of light and a hill to stand on.</summary>
public sealed record PictureWindowPart : Part
{
    private static readonly Gradient Sky = new("#2d2a78, #3a4a9c .5, #4f8fc0");
    private static readonly Gradient Hill = new("#57ad9a, #2d7a80");

    public override float Bleed => 12f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        const float Radius = 44f;
        using var brush = new Brush(canvas);
        brush.Ink(0f, 0f, width, height, Radius, 5f, 0f);
        canvas.Save();
        using (var frame = new SKRoundRect(new SKRect(0f, 0f, width, height), Radius))
        {
            canvas.ClipRoundRect(frame, SKClipOperation.Intersect, antialias: true);
        }

        brush.Box(0f, 0f, width, height, 0f, Sky);
        canvas.Save();
        canvas.Translate(-.25f * width, (.5f * height) - (.75f * width));
        new RaysPart().Paint(canvas, 1.5f * width, 1.5f * width);
        canvas.Restore();
        brush.Oval(width / 2f, height * 1.28f, width * .78f, height * .55f, Color.FromHex("#1d5f6d"));
        using var builder = new SKPathBuilder();
        builder.AddOval(SKRect.Create(-.28f * width, .75f * height, 1.56f * width, 1.1f * height), SKPathDirection.Clockwise);
        using var hill = builder.Detach();
        brush.Fill(hill, Hill);
        canvas.Restore();
        brush.InnerLine(0f, 0f, width, height, Radius, 0f, 4f, Color.White.WithAlpha(.35f));
    }
}

/// <summary>A four-pointed sparkle.</summary>
public sealed record StarPart : Part
{
    public override float Bleed => 2f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        using var builder = new SKPathBuilder();
        var (x, y) = (width / 2f, height / 2f);
        builder.MoveTo(x, 0f);
        builder.QuadTo(x * 1.12f, y * .88f, width, y);
        builder.QuadTo(x * 1.12f, y * 1.12f, x, height);
        builder.QuadTo(x * .88f, y * 1.12f, 0f, y);
        builder.QuadTo(x * .88f, y * .88f, x, 0f);
        builder.Close();
        using var path = builder.Detach();
        using var brush = new Brush(canvas);
        brush.Fill(path, Color.White);
    }
}
