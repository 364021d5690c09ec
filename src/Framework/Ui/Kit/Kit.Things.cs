using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

public static partial class Kit
{
    /// <summary>In a picture window: places from its middle, in parts of its size, and their own size.</summary>
    private static readonly (float X, float Y, float Size)[] Stars = [(-.3f, .26f, 56f), (.3f, .33f, 76f), (.22f, .41f, 36f), (-.37f, -.1f, 40f), (.36f, -.06f, 44f)];

    /// <summary>An object on its round piece of ground, which is that wide. The object may rise to the given height above it.</summary>
    public static Image OnStage(SceneNode parent, string sprite, float width, float height)
    {
        var ground = Ground(parent, new StagePart(), width, .42f * width, isHitTarget: false, "Stage");
        var image = Icon(ground, sprite, .86f * width, height);
        image.Fit = ImageFit.Standing;
        image.Place().At(Corner.Bottom, 0f, .1f * width);
        return image;
    }

    /// <summary>Slowly turning beams behind what is being celebrated.</summary>
    public static RectNode Rays(SceneNode parent, float size, float strength = 1f)
    {
        var rays = parent.AddRect("Rays", size, size);
        rays.Add(new Rays(strength));
        rays.Add(new LoadingIndicator(6f));
        return rays;
    }

    /// <summary>
    /// A window into the night, where a hill under slow beams of light waits for something to admire. Answers the node
    /// for what stands in it.
    /// </summary>
    public static RectNode PictureWindow(SceneNode parent, float width, float height)
    {
        var window = Ground(parent, new SkyPart(), width, height, isHitTarget: false, "Window");
        var inside = window.AddRect("Inside").Fill();
        inside.Add(new ClipArea { Radius = Theme.Radius.Panel });
        Rays(inside, 1.25f * width).At(Corner.Center, 0f, -.06f * height);
        foreach (var (x, y, size) in Stars)
        {
            Ground(inside, new StarPart(), size, size, isHitTarget: false).At(Corner.Center, x * width, y * height).Add(new Twinkle(x));
        }

        Ground(inside, new HillPart(), width, .27f * height, isHitTarget: false).At(Corner.Bottom);
        Ground(window, new SkyEdgePart(), width, height, isHitTarget: false);
        return inside;
    }

    /// <summary>A thing on offer, with its name, level and price.</summary>
    public static Card Card(
        SceneNode parent, string name, int level, string sprite, ButtonColors colors, string price, Action? buy, bool isFree = false)
    {
        var node = Ground(parent, new CardPart(), 448f, 476f, name: "Card");
        if (isFree)
        {
            var window = node.AddRect("Light").Fill(6f, 6f, 6f, 6f);
            window.Add(new ClipArea { Radius = Theme.Radius.Card - 6f });
            Rays(window, 640f).At(Corner.Center, 0f, 10f);
        }

        var picture = OnStage(node, sprite, 304f, 230f);
        ((RectNode)picture.Node.Parent!).At(Corner.Bottom, 0f, 146f);
        var title = Label(node, name, Theme.Type.CardName, 420f, 60f).At(Corner.Top, 0f, -12f);
        title.ShrinksToFit = true;
        var pill = LevelPill(node, level);
        ((RectNode)pill.Node.Parent!).At(Corner.TopLeft, 14f, -76f);
        pill.Node.Parent!.Active = level > 0;
        var button = Button(node, colors, price, 388f, 106f, buy).At(Corner.Bottom, 0f, 24f);
        return new Card(node, title, picture, pill, button);
    }

    /// <summary>A card for what is not known or not open yet.</summary>
    public static (RectNode Node, Image Picture) LockedCard(SceneNode parent, string why)
    {
        var node = Ground(parent, new CardPart(IsDark: true), 448f, 476f, name: "Locked card");
        var fog = Picture(node, "fog", 360f, 260f);
        fog.Alpha = .5f;
        var picture = Picture(node, "lock", 240f, 240f);
        picture.Fit = ImageFit.Snug;
        picture.Material = Material.Silhouette;
        picture.Place().At(Corner.Center, 0f, 30f);
        Label(node, why, Theme.Type.Small, 400f, 50f).At(Corner.Bottom, 0f, 36f);
        return (node, picture);
    }

    /// <summary>Eight lamps in a ring that turns, on a panel.</summary>
    public static RectNode LoadingLamps(SceneNode parent)
    {
        var panel = Panel(parent, 300f, 300f, 60f);
        var ring = panel.AddRect("Ring", 200f, 200f);
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
            var lamp = Ground(ring, new LampPart(), 34f, 34f, isHitTarget: false).At(Corner.Center, 80f * sin, 80f * cos);
            lamp.Scale = new System.Numerics.Vector2(.45f + (.075f * i));
            lamp.Get<Shape>()!.Alpha = .3f + (.1f * i);
        }

        ring.Add(new LoadingIndicator(-200f));
        return panel;
    }
}

public sealed record Card(RectNode Node, Label Name, Image Picture, Label Level, GenericButton Button);
