/*
 * Registers the builders for the nodes of the camp's land: a cell with its fog and healing, the
 * healing bar, the marker of locked land, and the ground itself. Each builder puts a node tree
 * together and hands the renderers, labels and bars in it to the component that drives them later.
 * The first three have fixed paths, while ground is derived from the path asked for. Clips switch
 * the marker's two looks by node name, so names and clips must change together.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Templates of the camp's land. None of them has a shape: a finger on the ground finds nothing.</summary>
internal static class TileTemplates
{
    private const string Folder = "Prefabs/Tiles/";

    /// <summary>Interface that hangs in the world has so many units for one of the world.</summary>
    private const float UnitsPerWorldUnit = 100f;

    /// <summary>
    /// One drift serves all clouds. A cloud that parts gets a motion of its own in TileFog.Part, so
    /// the others keep this one.
    /// </summary>
    private static readonly FogDrift drift = new();

    public static void Register()
    {
        Templates.Add(Folder + "CampTile", CreateTile);
        Templates.Add(Folder + "HealingBar", CreateHealingBar);
        Templates.Add("Prefabs/LockedLand", CreateLockedLand);
        Templates.AddFamily(FindGround);
    }

    /// <summary>For interface that hangs in the world.</summary>
    public static RectNode CreateCanvas(string name, float width, float height)
    {
        // The scale turns units of the interface into those of the world: a width of 170 becomes
        // 1.7.
        var node = new RectNode(name) { SizeDelta = new Vector2(width, height), Scale = new Vector2(1f / UnitsPerWorldUnit) };
        node.Add(new UiCanvas(isInWorld: true));
        return node;
    }

    /// <summary>"Prefabs/Tiles/" and the name of the picture of living ground.</summary>
    private static Func<SceneNode>? FindGround(string path)
    {
        // The folder is tested first, as the cut after it relies on that prefix. Null is the
        // answer for paths outside the folder and for names without a picture.
        if (!path.StartsWith(Folder, StringComparison.Ordinal) || !Pictures.Has("Camp@" + path[Folder.Length..]))
        {
            return null;
        }

        var name = path[Folder.Length..];
        return () =>
        {
            var node = new SceneNode(name);
            var ground = node.Add(new SpriteRenderer("Camp@" + name) { Layer = DrawLayer.Ground, Order = GroundOrder.Living });
            // CampTile keeps the sprite it finds here as its living look, so the renderer must
            // have its picture before.
            node.Add(new CampTile(ground));
            return node;
        };
    }

    private static SceneNode CreateTile()
    {
        var node = new SceneNode("CampTile");
        node.Add<EntityLink>();
        var cloud = node.Add(new SpriteRenderer("Camp@fog") { Layer = DrawLayer.Fog, Order = 1, Motion = drift, Enabled = false });
        node.Add(new TileViewController(node.Add<TileHealing>(), node.Add(new TileFog(cloud))));
        return node;
    }

    private static SceneNode CreateHealingBar()
    {
        var node = CreateCanvas("HealingBar", 170f, 90f);
        node.Position = new Vector3(0f, .1f, 0f);
        var ground = Kit.Ground(node, new PillPart(), 170f, 76f, isHitTarget: false);
        var (bar, text) = Kit.FigureBar(ground, Theme.SkyFill, 92f, 18f, 42f);
        bar.Place().At(Corner.BottomRight, -22f, 10f);

        // What heals it.
        Kit.Picture(ground, "Camp@orb_ground_1", 72f).Place().At(Corner.Left, -8f);
        // TileHealing looks for this component on the root of the pooled node, so it cannot move
        // to a child.
        node.Add(new HealingBar(bar, text));
        return node;
    }

    private static SceneNode CreateLockedLand()
    {
        var root = new SceneNode("LockedLand");
        root.Add<EntityLink>();
        var body = CreateCanvas("Canvas", 420f, 120f);
        // The controller moves the root but scales only this body, replacing the scale from
        // CreateCanvas with one that follows the camera.
        body.Parent = root;
        var button = body.AddRect("Button", 420f, 120f);
        button.Add<HitArea>();
        var (indexLocked, bar, power, advice) = AddLockedLook(button);
        var indexUnlocked = AddReadyLook(button);
        // Shared by the button and the controller, so that Interactable, set by the controller,
        // acts on the button that is pressed.
        var feel = new KelmButton { wiggleIfDisabled = true, wiggleScale = 3f };
        root.Add(new LockedLandViewController
        {
            Marker = body,
            Visibility = body.Add<OpacityGroup>(),
            KelmButton = feel,
            UnlockButton = Kit.AddButton(button, feel: feel),
            IndexTextLocked = indexLocked,
            IndexTextUnlocked = indexUnlocked,
            PowerText = power,
            PowerBar = bar,
            Advice = advice,
            Anim = button.Add(new ClipPlayer(CreateClips())),
        });
        return root;
    }

    private static (Label Index, Bar Bar, Label Power, Label Advice) AddLockedLook(RectNode button)
    {
        var look = Kit.Ground(button, new PanelPart(43f), 356f, 86f, isHitTarget: false, "Locked").At(Corner.Center, 20f);
        var (bar, power) = Kit.FigureBar(look, Theme.GoldFill, 250f, 22f, 40f);
        bar.Place().At(Corner.BottomRight, -24f, 12f);
        var disc = Kit.Ground(look, new DiscPart(Theme.Gold, 6f, 6f), 112f, 112f, isHitTarget: false).At(Corner.Left, Corner.Center, 18f);
        Kit.Icon(disc, "power", 84f).Place().At(Corner.Center, 0f, 4f);
        var advice = Kit.Label(look, "Merge to lift the fog", Theme.Type.Small with { Color = Theme.White, Outline = Theme.Ink }, 356f, 44f);
        advice.Place().At(Corner.Bottom, Corner.Center, 0f, -52f);
        return (AddIndex(disc), bar, power, advice);
    }

    private static Label AddReadyLook(RectNode button)
    {
        var look = Kit.Ground(button, new ButtonPart(Theme.Green), 330f, 116f, isHitTarget: false, "Ready");
        // Off until the clip ReadyToUnlock turns it on, or both looks would lie over each other.
        look.Active = false;
        Kit.Label(look, "Open!", Theme.Type.Title with { Outline = Theme.Green.TextOutline }, 330f, 104f).Place().At(Corner.Top);
        return AddIndex(look);
    }

    private static Label AddIndex(RectNode parent)
    {
        var badge = Kit.Ground(parent, new DiscPart(Theme.Blue), 54f, 54f, isHitTarget: false, "Index").At(Corner.BottomRight, Corner.Center, -8f, 12f);
        // Empty until the controller's Show writes the same number into the badges of both looks.
        return Kit.Label(badge, "", Theme.Type.Count, 54f, 54f);
    }

    /// <summary>
    /// Locked sets both looks, so it also undoes an earlier ReadyToUnlock when the marker is shown
    /// again. Grow ends at scale 1 and Pulse begins and ends there, so one passes into the other
    /// without a jump. X and Y get equal tracks to keep the shape.
    /// </summary>
    private static Clip[] CreateClips() =>
    [
        new Clip("Locked", 0f, false, Switch("Locked", true), Switch("Ready", false)),
        new Clip("ReadyToUnlock", .6f, false,
            Switch("Locked", false), Switch("Ready", true), Grow("Ready", ClipProperty.ScaleX, .6f), Grow("Ready", ClipProperty.ScaleY, .6f)),
        new Clip("Waiting", 1.2f, true, Pulse("Ready", ClipProperty.ScaleX), Pulse("Ready", ClipProperty.ScaleY)),
    ];

    private static ClipTrack Switch(string path, bool isOn) => new(path, ClipProperty.Active, new ClipKey(0f, isOn ? 1f : 0f));

    private static ClipTrack Grow(string path, ClipProperty property, float time) =>
        new(path, property, new ClipKey(0f, .2f, Easing.Functions.BackEaseOut), new ClipKey(time, 1f));

    private static ClipTrack Pulse(string path, ClipProperty property) =>
        new(path, property, new ClipKey(0f, 1f), new ClipKey(.6f, 1.08f), new ClipKey(1.2f, 1f));
}
