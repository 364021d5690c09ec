using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>How the particles of a burst look and move. Distances are world units, times seconds.</summary>
public sealed record ParticleStyle(string Picture, int Count, float Life)
{
    /// <summary>How far each flies, the shortest and the longest way.</summary>
    public (float From, float To) Reach { get; init; } = (.6f, 1.6f);

    public (float From, float To) Size { get; init; } = (.5f, 1f);

    /// <summary>The share by which they grow in their time, or shrink if below 0.</summary>
    public float Growth { get; init; } = -.6f;

    /// <summary>What pulls them down, or up if below 0.</summary>
    public float Fall { get; init; } = 1f;

    /// <summary>They start somewhere on an ellipse of this half width, not all in one point.</summary>
    public float Width { get; init; }

    /// <summary>They start one after the other within this share of the time.</summary>
    public float Spread { get; init; }

    /// <summary>Multiplied with the picture.</summary>
    public Color Color { get; init; } = Color.White;

    /// <summary>The widest angle by which they turn, to either side.</summary>
    public float Spin { get; init; }

    public bool Loops { get; init; }

    /// <summary>They stay behind all that stands on the ground.</summary>
    public bool IsOnGround { get; init; }
}

/// <summary>
/// Many small pictures that fly apart and fade. Where each one is follows from the time alone, so they need neither
/// nodes nor memory.
/// </summary>
public sealed class ParticleBurst(ParticleStyle style) : SceneComponent, IDrawable, IStepped, ITimedEffect
{
    private readonly Sprite sprite = PictureFilter.Tint(style.Color) is { } tint ? Pictures.Get(style.Picture).With(tint) : Pictures.Get(style.Picture);
    private readonly SKPaint paint = new();
    private float time;

    public DrawLayer Layer => style.IsOnGround ? DrawLayer.Ground : DrawLayer.Effect;

    public int Order => style.IsOnGround ? GroundOrder.Dust : 1;

    public float Duration => style.Life;

    public bool IsLooped => style.Loops;

    public void Step() => time += Stage.Clock.DeltaTime;

    public bool IsIn(in Box view)
    {
        var reach = new Vector2(style.Reach.To + style.Width + 1f + MathF.Abs(style.Fall));
        return new Box(-reach, reach).Transform(Node.WorldMatrix).Touches(view);
    }

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        for (var i = 0; i < style.Count; i++)
        {
            Draw(canvas, toPixels, i);
        }
    }

    protected override void OnReset() => time = 0f;

    protected override void OnDestroy() => paint.Dispose();

    private void Draw(SKCanvas canvas, in Matrix3x2 toPixels, int index)
    {
        var start = style.Spread * Noise(index, 0);
        var age = (time / style.Life) - start;
        if (style.Loops)
        {
            age -= MathF.Floor(age);
        }
        else
        {
            age /= 1f - start;
        }

        if (age is < 0f or >= 1f)
        {
            return;
        }

        var angle = (index + Noise(index, 1)) / style.Count * MathF.Tau;
        var direction = new Vector2(MathF.Cos(angle), .7f * MathF.Sin(angle));
        var way = 1f - ((1f - age) * (1f - age));
        var place = direction * (style.Width + (way * Between(style.Reach, Noise(index, 2))));
        place.Y -= style.Fall * age * age;
        var size = Between(style.Size, Noise(index, 3)) * (1f + (style.Growth * age));
        var turn = style.Spin * ((2f * Noise(index, 4)) - 1f) * (.3f + way);
        paint.Color = SKColors.White.WithAlpha((byte)(255f * MathF.Min(1f, 2.5f * (1f - age))));
        var own = Matrix3x2.CreateScale(.01f * size, -.01f * size) * Matrix3x2.CreateRotation(turn) * Matrix3x2.CreateTranslation(place);
        canvas.SetMatrix((own * Node.WorldMatrix * toPixels).ToSkia());
        sprite.Draw(canvas, paint);
    }

    private static float Between((float From, float To) range, float share) => range.From + ((range.To - range.From) * share);

    /// <summary>A number from 0 to 1 that is always the same for the same particle.</summary>
    private static float Noise(int index, int kind)
    {
        var value = MathF.Sin((index * 12.9898f) + (kind * 78.233f) + 1f) * 43758.547f;
        return value - MathF.Floor(value);
    }
}
