/*
 * Builds the node trees of the camp's effects and hands their factories to Templates under the
 * paths by which they are asked for. Register has to run before the first effect is looked up; it
 * also calls MergeBursts.Register, whose factories come back here for CreateBurst. Bursts get a
 * VFXView around them, while the merge light and the floating text bring components that run their
 * own animation. Flying images have no fixed entries but are resolved from their path on demand.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Templates of the effects of the camp.</summary>
internal static class EffectTemplates
{
    /// <summary>A text stands over what it is about, not on it.</summary>
    private const float Lift = 80f;

    /// <summary>What a landing thing whirls up.</summary>
    public const string Dust = "Prefabs/Effects/Dust";

    public static void Register()
    {
        Templates.Add(Constants.ResourceKey.DISTORTION_EFFECT, CreateMergeDistortion);
        MergeBursts.Register();
        Templates.Add(Dust, () => VFXView.AddTo(CreateBurst("Dust",
            new ParticleStyle("Camp@puff", 16, .55f) { IsOnGround = true, Width = .35f, Reach = (.3f, .65f), Fall = .35f, Size = (.7f, 1.2f) })));
        // Both styles have a Fall below 0, so leaves and sparks rise. The sparks start one by one
        // within .4 of their .9 seconds, which is .36 seconds.
        Templates.Add("Prefabs/Effects/TileHealed", () => VFXView.AddTo(CreateBurst("TileHealed",
            new ParticleStyle("Camp@leaf", 9, 1f) { Width = .5f, Reach = (.2f, .9f), Fall = -.5f, Spin = 3f },
            new ParticleStyle("Camp@spark", 10, .9f) { Width = .6f, Reach = (.2f, .8f), Fall = -1f, Size = (.3f, .8f), Spread = .4f })));
        Templates.Add("FloatingTexts/GenericFloatingText", CreateFloatingText);
        Templates.AddFamily(FindFloatingImage);
    }

    /// <summary>Unless something else is registered for them, currencies fly as their icons, and finds of levels as they lay there.</summary>
    private static Func<SceneNode>? FindFloatingImage(string path)
    {
        const float size = 92f;
        if (!path.StartsWith(FloatingImageManager.TemplateFolder, StringComparison.Ordinal))
        {
            return null;
        }

        // Only the picture is looked up by the translated name; the node keeps the id from the
        // path.
        var id = path[FloatingImageManager.TemplateFolder.Length..];
        var name = id == "upoint" ? Constants.Currencies.UPGRADE_POINT : id;
        // An icon wins over a level picture of the same name. With neither, the null result lets
        // FloatingImageManager report the arrival at once instead of flying something.
        var picture = Array.Find(["Icons@" + name, "Level@" + name], Pictures.Has);
        return picture is null ? null : () =>
        {
            var root = new RectNode(id) { SizeDelta = new Vector2(size) };
            root.Add(new Image { Sprite = Pictures.Get(picture) });
            return root;
        };
    }

    private static SceneNode CreateFloatingText()
    {
        var root = new RectNode("FloatingText") { SizeDelta = new Vector2(800f, 120f) };
        // BaseFloatingText fetches this group from its own node without a null check, so both must
        // sit on the root.
        root.Add<OpacityGroup>();
        var label = Kit.Label(root, "", Theme.Type.Toast, 800f, 120f);
        label.Place().At(Corner.Center, 0f, Lift);
        root.Add(new BaseFloatingText(label));
        return root;
    }

    private static SceneNode CreateMergeDistortion()
    {
        // The objects need three fifths of its time to meet.
        const float Meeting = .6f;
        var root = new SceneNode("MergeDistortion");
        var light = new SceneNode("Light") { Parent = root, Position = new Vector3(0f, .4f, 0f) };
        // The width shrinks from 1.1 to .3 at Meeting and widens to 1.1 again. Both branches must
        // give .3 there, or the light would jump. With the effect's default time of .5 seconds
        // that moment comes after .3 seconds, and Peak puts the full brightness on it.
        root.Add(new DistortionEffect
        {
            DistortionSprite = light.Add(new SpriteRenderer("Camp@wave") { Layer = DrawLayer.Effect }),
            Peak = Meeting,
            Curve = static fraction => fraction < Meeting
                ? 1.1f - (.8f * Easing.Interpolate(fraction / Meeting, Easing.Functions.SineEaseIn))
                : .3f + (.8f * Easing.Interpolate((fraction - Meeting) / (1f - Meeting), Easing.Functions.CubicEaseOut)),
        });
        return root;
    }

    public static SceneNode CreateBurst(string name, params ReadOnlySpan<ParticleStyle> styles)
    {
        var root = new SceneNode(name);
        foreach (var style in styles)
        {
            var node = new SceneNode(style.Picture) { Parent = root, Position = new Vector3(0f, .4f, 0f) };
            node.Add(new ParticleBurst(style));
        }

        return root;
    }
}
