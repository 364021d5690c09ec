/*
 * Paints a short burst of 18 stars on a clock of its own. Play sets the time to zero, Step moves
 * it on by real time up to Duration, and PaintContent works out every star from that time alone,
 * so no star keeps a state.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.UI;

/// <summary>Stars that fly out of the middle of its rectangle to its edges, each time something is worth it.</summary>
public sealed class StarBurst : Graphic, IStepped
{
    private const int Count = 18;
    private const float Duration = .9f;
    private const float Largest = 80f;

    private static readonly StarPart star = new();

    /// <summary>
    /// Starts at the end, so nothing bursts before the first Play.
    /// </summary>
    private float time = Duration;

    protected override float Bleed => Largest;

    protected override object? Content => time < Duration ? this : null;

    protected override bool IsStored => false;

    public void Play() => time = 0f;

    public void Step() => time = MathF.Min(time + Stage.Clock.RealDeltaTime, Duration);

    protected override void PaintContent(SKCanvas canvas, float width, float height)
    {
        var left = 1f - (time / Duration);
        for (var i = 0; i < Count; i++)
        {
            // Every other one stays behind, and is smaller.
            var (reach, size) = i % 2 == 0 ? (1f, Largest * left) : (.6f, .6f * Largest * left);
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / Count);
            // Fast at first, then slowing: at half time left is .5, so an outer star is .5 * (1 -
            // .125) = .4375 of the sides from the middle.
            var way = .5f * reach * (1f - (left * left * left));
            var save = canvas.Save();
            canvas.Translate((width * (.5f + (cos * way))) - (size / 2f), (height * (.5f + (sin * way))) - (size / 2f));
            star.Paint(canvas, size, size);
            canvas.RestoreToCount(save);
        }
    }
}
