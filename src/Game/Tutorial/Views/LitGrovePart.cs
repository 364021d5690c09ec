using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>A hill of the grove in the middle of the screen, as wide as that is, in the warm light of a lamp above it.</summary>
/// <param name="HasForemole">Whoever never made one would ask who that is.</param>
internal sealed record LitGrovePart(bool HasForemole) : Part
{
    /// <summary>The picture behind the loading bar, at its full size: where its hill begins, and what is repeated beside it.</summary>
    private const float Height = 2436f;
    private const float Hill = 1640f;
    private const float End = .29f;

    private const string Foremole = "Camp@minion_3";

    private static readonly Gradient deep = new("#153a5c00, #153a5c");

    private static readonly (string Name, float X, float Y, float Scale)[] things =
    [
        ("Camp@forge_gate", 385f, -20f, .42f), ("Camp@burrow", -900f, 110f, 1.3f), ("Camp@tree_5", -440f, 110f, 1.7f), ("Camp@tree_4", 780f, 120f, 1.6f),
        ("Camp@tree_3", 1150f, 170f, 1.5f), ("Camp@tree_5", -1300f, 150f, 1.8f), ("Camp@minion_1", -250f, 150f, 1.25f), (Foremole, -390f, 170f, 1.35f),
        ("Camp@hog_1", 250f, 160f, 1.3f), ("Camp@minion_2", 410f, 175f, 1.35f), ("Camp@hive_5", 950f, 200f, 1.4f), ("Camp@statue", -700f, 190f, 1.4f),
    ];

    public override float Bleed => 0f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Save();
        canvas.ClipRect(SKRect.Create(width, height));
        canvas.Translate(0f, (height / 2f) - Hill);
        Pictures.Get("Parts@splash_back").Fill(canvas, width, Height, End);
        using (var valley = deep.Down(Hill + 300f, Height - 20f))
        using (var paint = new SKPaint { Shader = valley })
        {
            canvas.DrawRect(0f, Hill + 300f, width, Height, paint);
        }

        canvas.Translate(width / 2f, Hill);
        using (var light = SKShader.CreateRadialGradient(new SKPoint(0f, -430f), 1300f, [new(0x90ffdc6c), new(0x30ffb733), new(0x00ffb733)], [0f, .45f, 1f], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.Screen, IsDither = true })
        {
            canvas.DrawRect(SKRect.Create(-1300f, -1730f, 2600f, 2600f), paint);
        }

        foreach (var (name, x, y, scale) in things)
        {
            if (name == Foremole && !HasForemole)
            {
                continue;
            }

            var save = canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(scale);
            Pictures.Get(name).Draw(canvas);
            canvas.RestoreToCount(save);
        }

        canvas.Restore();
    }
}
