using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>
/// Warns at the edge of the screen: at each hit, blue while the shield takes it and red when it hurts, with a jolt of the
/// view; and for as long as Moth has little health left.
/// </summary>
internal sealed class HurtEdge(Shape red, Shape blue) : SceneComponent, IStepped
{
    private const float FadeTime = .6f;
    private const float JoltTime = .25f;

    /// <summary>World units.</summary>
    private const float Jolt = .09f;
    private const float Pulse = .45f;

    /// <summary>The share of health from which on it warns without a hit.</summary>
    private const float Low = .25f;

    private float sinceHit = FadeTime;
    private float health;
    private float shield;

    public static void Add(SceneNode panel)
    {
        var node = panel.AddRect("Hurt").Fill();
        node.Add(new HurtEdge(Add(node, HurtEdgePart.Red), Add(node, HurtEdgePart.Blue)));
    }

    public void Step()
    {
        var seconds = Stage.Clock.DeltaTime;
        sinceHit += seconds;
        red.Alpha -= seconds / FadeTime;
        blue.Alpha -= seconds / FadeTime;
        if (Contexts.sharedInstance.game.playerEntity is { hasHealth: true, hasDroneShield: true } drone)
        {
            Watch(drone);
        }

        if (Stage.Camera is { } camera)
        {
            var strength = Jolt * MathF.Max(1f - (sinceHit / JoltTime), 0f);
            camera.Shake = new Vector2(MathF.Sin(sinceHit * 90f), MathF.Cos(sinceHit * 70f)) * strength;
        }
    }

    /// <summary>The next level begins unhurt.</summary>
    protected override void OnDisable()
    {
        (red.Alpha, blue.Alpha, sinceHit, health, shield) = (0f, 0f, FadeTime, 0f, 0f);
        Stage.Camera?.Shake = Vector2.Zero;
    }

    private static Shape Add(SceneNode parent, HurtEdgePart part) => parent.AddRect("Edge").Fill().Add(new Shape(part) { Alpha = 0f });

    private void Watch(GameEntity drone)
    {
        var (newHealth, newShield) = (drone.health.value, drone.droneShield.value);
        if (newHealth < health)
        {
            (red.Alpha, sinceHit) = (1f, 0f);
        }
        else if (newShield < shield)
        {
            (blue.Alpha, sinceHit) = (1f, 0f);
        }

        if (newHealth <= Low * drone.health.max)
        {
            red.Alpha = MathF.Max(red.Alpha, Pulse * (.6f + (.4f * MathF.Sin((float)Stage.Clock.Time * 7f))));
        }

        (health, shield) = (newHealth, newShield);
    }
}

/// <summary>Light that comes in from all edges of the screen and leaves its middle free.</summary>
internal sealed record HurtEdgePart(Gradient Light) : Part
{
    public static readonly HurtEdgePart Red = new(new Gradient("#ff3b5c00, #ff3b5c00 .7, #ff3b5c60 .84, #ff2048c0"));
    public static readonly HurtEdgePart Blue = new(new Gradient("#5fdcf500, #5fdcf500 .74, #5fdcf540 .86, #5fdcf590"));

    public override float Bleed => 0f;

    public override float Detail => .125f;

    public override void Paint(SKCanvas canvas, float width, float height)
    {
        // A circle that is stretched to the shape of the screen, and reaches its corners.
        var radius = .62f * width;
        canvas.Save();
        canvas.Translate(width / 2f, height / 2f);
        canvas.Scale(1f, height / width);
        using var shader = Light.Around(0f, 0f, radius);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(-width / 2f, -width / 2f, width, width, paint);
        canvas.Restore();
    }
}
