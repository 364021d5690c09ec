using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.UI;

/// <summary>Scraps of paper that sail down over its rectangle, for as long as it is seen.</summary>
public sealed class Confetti : Graphic, IStepped
{
    private static readonly SKColor[] Colors =
        [new(0xffffdc6c), new(0xffff8f8a), new(0xffbfa0ff), new(0xff92f0ee), new(0xffa6e069), SKColors.White];

    private readonly Scrap[] scraps = new Scrap[56];
    private readonly SKPaint fill = new() { IsAntialias = true };

    public Confetti()
    {
        // A source of its own: what only decorates must not change the course of the game.
        var random = new RandomSource(seed: 7);
        for (var i = 0; i < scraps.Length; i++)
        {
            scraps[i] = new Scrap(
                random.Float(0f, 1f), random.Float(0f, 1f), random.Float(.05f, .12f), random.Float(24f, 38f), random.Float(0f, 360f), random.Float(60f, 180f));
        }
    }

    protected override object Content => this;

    protected override bool IsStored => false;

    public void Step()
    {
        var seconds = Stage.Clock.RealDeltaTime;
        for (var i = 0; i < scraps.Length; i++)
        {
            var scrap = scraps[i];
            scraps[i] = scrap with { Y = (scrap.Y + (scrap.Speed * seconds)) % 1f, Angle = (scrap.Angle + (scrap.Turn * seconds)) % 360f };
        }
    }

    protected override void PaintContent(SKCanvas canvas, float width, float height)
    {
        for (var i = 0; i < scraps.Length; i++)
        {
            var scrap = scraps[i];
            var sway = 30f * MathF.Sin((scrap.Y * 20f) + i);
            var save = canvas.Save();
            canvas.Translate((scrap.X * width) + sway, (scrap.Y * (height + 80f)) - 40f);
            canvas.RotateDegrees(scrap.Angle);

            // A scrap seen from the side is thin.
            canvas.Scale(1f, .35f + (.65f * MathF.Abs(MathF.Cos(scrap.Angle * .05f))));
            fill.Color = Colors[i % Colors.Length];
            canvas.DrawRoundRect(-scrap.Length / 2f, -7f, scrap.Length, 14f, 4f, 4f, fill);
            canvas.RestoreToCount(save);
        }
    }

    protected override void OnDestroy()
    {
        fill.Dispose();
        base.OnDestroy();
    }

    private readonly record struct Scrap(float X, float Y, float Speed, float Length, float Angle, float Turn);
}
