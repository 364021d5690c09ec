/*
 * Adds the optional effects of a Look to freshly built graphics. CampObjectTemplates calls AddTo
 * once per built root, after the main picture exists; each effect becomes a child node of its own,
 * and only if the Look asks for it.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What makes graphics alive by themselves: wind, lamplight, glints and smoke.</summary>
internal static class CampObjectLife
{
    public const string Beam = "Beam";
    public const string Light = "Light";

    /// <summary>
    /// One instance of each motion serves all objects, so anything it stored about one picture
    /// would be shared by the others.
    /// </summary>
    private static readonly Flicker flicker = new();
    private static readonly Glint glint = new();
    private static readonly Sweep sweep = new();

    private static readonly ParticleStyle smoke =
        new("Camp@puff", 6, 4.2f) { Loops = true, Spread = 1f, Reach = (.05f, .3f), Fall = -1.5f, Size = (.5f, .8f), Growth = 1.1f };

    public static void AddTo(SceneNode root, Look look, SpriteRenderer picture, Vector2 middle)
    {
        picture.Motion = look.Motion;
        if (look.Lamp > 0f)
        {
            // The lamp's value is the scale of the pool of light; zero or less gives none.
            var light = Child(root, Light, middle);
            light.Scale = new Vector2(look.Lamp);
            light.Add(new SpriteRenderer("Camp@light_pool") { Layer = DrawLayer.Ground, Order = GroundOrder.Light, Motion = flicker });
        }

        if (look.Beam is { } lamp)
        {
            Child(root, Beam, middle + lamp).Add(new SpriteRenderer("Camp@light_beam") { Blend = BlendMode.Add, Order = 1, Motion = sweep });
        }

        if (look.Glint is { } shine)
        {
            // Measured from the root's origin, while beam and smoke are measured from the middle
            // of the object's cells. With a middle of (1, 1), an offset of (0, .5) puts a beam at
            // (1, 1.5) but a glint at (0, .5).
            Child(root, "Glint", shine).Add(new SpriteRenderer("Camp@spark") { Blend = BlendMode.Add, Motion = glint });
        }

        if (look.Chimney is { } mouth)
        {
            Child(root, "Smoke", middle + mouth).Add(new ParticleBurst(smoke));
        }
    }

    private static SceneNode Child(SceneNode parent, string name, Vector2 place) => new(name) { Parent = parent, Position = new Vector3(place, 0f) };
}
