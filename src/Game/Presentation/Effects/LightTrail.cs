/*
 * Leaves a fading trail of pictures behind a moving node. Step records world places in a ring of
 * 24 motes, and Draw derives the size, opacity and sinking of each from its age alone. As the
 * places are in world units, Draw leaves out the node's own matrix, and the motes stay where they
 * were dropped.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Motes of light that stay behind for a moment where a shining thing has flown.</summary>
public sealed class LightTrail : SceneComponent, IDrawable, IStepped
{
    private const float Life = .6f;
    private const float Distance = .16f;

    private readonly (Vector2 Place, float Time)[] motes = new (Vector2, float)[24];
    private readonly SKPaint paint = new() { BlendMode = SKBlendMode.Plus };
    private readonly Sprite picture;
    private float time;
    private int next;

    public LightTrail(string sprite, Color color) =>
        picture = PictureFilter.Tint(color) is { } tint ? Pictures.Get(sprite).With(tint) : Pictures.Get(sprite);

    /// <summary>Where the light leaves the thing, seen from its node.</summary>
    public Vector2 Source { get; init; }

    public DrawLayer Layer => DrawLayer.Effect;

    public int Order => 0;

    /// <summary>
    /// The view is not consulted; the age of the newest mote decides. Adding the length keeps the
    /// index from becoming -1 when next is 0.
    /// </summary>
    public bool IsIn(in Box view) => time - motes[(next + motes.Length - 1) % motes.Length].Time < Life;

    public void Step()
    {
        time += Stage.Clock.DeltaTime;
        var place = Node.WorldPosition.Flat() + Source;
        var way = Vector2.Distance(place, motes[(next + motes.Length - 1) % motes.Length].Place);
        // Motes are at least .16 units apart, so a resting thing adds none and its trail runs out
        // after .6 seconds.
        if (way < Distance)
        {
            return;
        }

        // A thing that has just come from elsewhere has not flown.
        motes[next] = (place, way > 2f ? time - Life : time);
        // The oldest mote is overwritten, even if it still glows.
        next = (next + 1) % motes.Length;
    }

    public void Draw(SKCanvas canvas, in Matrix3x2 toPixels)
    {
        foreach (var (place, born) in motes)
        {
            var age = (time - born) / Life;
            if (age >= 1f)
            {
                continue;
            }

            // At half its life a mote has a scale of .007, an alpha of 95 and has sunk .125 units.
            var size = .01f * (1.1f - (.8f * age));
            paint.Color = SKColors.White.WithAlpha((byte)(190f * (1f - age)));
            canvas.SetMatrix(
                (Matrix3x2.CreateScale(size, -size) * Matrix3x2.CreateTranslation(place + new Vector2(0f, -.25f * age)) * toPixels).ToSkia());
            picture.Draw(canvas, paint);
        }
    }

    protected override void OnWake() => Forget();

    protected override void OnReset() => Forget();

    protected override void OnDestroy() => paint.Dispose();

    private void Forget()
    {
        time = 0f;
        // The far places make the first step count as a jump, and the birth at -Life gives an age
        // of 1, which Draw skips.
        Array.Fill(motes, (new Vector2(float.MaxValue / 4f, 0f), -Life));
    }
}
