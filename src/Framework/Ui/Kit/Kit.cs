using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>
/// Builds the finished pieces of the interface. Every call hangs a new last child on the parent and answers the part
/// that its user goes on with; place it with <see cref="RectNodeExtensions"/>.
/// </summary>
public static partial class Kit
{
    /// <summary>A painted ground. What pointers hit does not let them through to the world.</summary>
    public static RectNode Ground(SceneNode parent, Part part, float width, float height, bool isHitTarget = true, string? name = null)
    {
        var node = parent.AddRect(name ?? part.GetType().Name, width, height);
        node.Add(new Shape(part) { IsHitTarget = isHitTarget });
        return node;
    }

    public static RectNode Panel(SceneNode parent, float width, float height, float radius = Theme.Radius.Panel) =>
        Ground(parent, new PanelPart(radius), width, height);

    public static RectNode Well(SceneNode parent, float width, float height, float radius = 28f) =>
        Ground(parent, new WellPart(radius), width, height);

    /// <summary>Text in a rectangle. Without wrapping it may run over the rectangle's sides.</summary>
    public static Label Label(
        SceneNode parent, string text, TextStyle style, float width, float height, Vector2? alignment = null, bool wraps = false)
    {
        var node = parent.AddRect("Label", width, height);
        return node.Add(new Label(text, style, alignment) { Wraps = wraps });
    }

    /// <summary>A picture of the library, whole and in proportion.</summary>
    public static Image Icon(SceneNode parent, string sprite, float width, float? height = null)
    {
        var node = parent.AddRect(sprite, width, height ?? width);
        return node.Add(new Image(sprite));
    }

    /// <summary>An object of the world, as large as fits.</summary>
    public static Image Picture(SceneNode parent, string sprite, float width, float? height = null)
    {
        var image = Icon(parent, sprite, width, height);
        image.Fit = ImageFit.Snug;
        return image;
    }

    /// <summary>The number on a corner that says how many things wait. 0 hides it.</summary>
    public static Badge Badge(RectNode parent, int count = 0)
    {
        var node = Ground(parent, new DiscPart(Theme.Rose), 54f, 54f, isHitTarget: false, "Badge").At(Corner.TopRight, Corner.Center, -10f, -6f);
        var number = Label(node, "", Theme.Type.Count, 54f, 54f);
        var badge = node.Add(new Badge(number));
        badge.SetCount(count);
        return badge;
    }

    /// <summary>A golden ring round a number that counts.</summary>
    public static (RectNode Ring, Label Number) RingNumber(SceneNode parent)
    {
        var ring = Ground(parent, new DiscPart(Theme.Gold), 104f, 104f, name: "Ring");
        Ground(ring, new DiscPart(Theme.Blue with { Face = Theme.Panel }, 0f, HasRing: false), 80f, 80f, isHitTarget: false);
        return (ring, Label(ring, "", Theme.Type.Amount with { Size = 54f }, 104f, 104f));
    }

    /// <summary>The small dark pill of a level.</summary>
    public static Label LevelPill(SceneNode parent, int level)
    {
        var pill = Ground(parent, new PillPart(), 116f, 46f, isHitTarget: false, "Level");
        var label = Label(pill, $"LVL {level}", Theme.Type.Level, 0f, 0f);
        ((RectNode)label.Node).Fill();
        return label;
    }

    public static Bar Bar(SceneNode parent, Gradient fill, float width, float height, float value = 0f)
    {
        var node = parent.AddRect("Bar", width, height);
        return node.Add(new Bar(fill, value));
    }

    /// <summary>A bar with a text in its middle.</summary>
    public static (Bar Bar, Label Text) TextBar(SceneNode parent, Gradient fill, float width, float height, float value, string text)
    {
        var bar = Bar(parent, fill, width, height, value);
        var label = Label(
            bar.Node, text, Theme.Type.Amount with { Weight = FontWeight.Bold, Size = MathF.Max(Theme.Type.Smallest, .8f * height) }, width, height);
        return (bar, label);
    }

    /// <summary>A slim bar with its figure on top, where no letter hides how full it is.</summary>
    public static (Bar Bar, Label Text) FigureBar(SceneNode parent, Gradient fill, float width, float height, float textSize)
    {
        var bar = Bar(parent, fill, width, height);
        var label = Label(bar.Node, "", Theme.Type.Amount with { Weight = FontWeight.Bold, Size = textSize, OutlineWidth = 3f, Depth = 1f }, width, textSize);
        label.ShrinksToFit = true;
        return (bar, label.At(Corner.Top, Corner.Bottom, 0f, 4f));
    }

    /// <summary>A number over a dark pill, with an icon over its left end and a plus on its right end if it leads to the shop.</summary>
    public static CurrencyPill CurrencyPill(SceneNode parent, string icon, string amount, float width, bool hasPlus)
    {
        var pill = Panel(parent, width, 58f, 29f);
        var label = Label(pill, amount, Theme.Type.Amount, width - 84f, 58f).At(Corner.Center, hasPlus ? 4f : 18f);
        Icon(pill, icon, 84f).At(Corner.Left, Corner.Center, 8f);
        Button? button = null;
        if (hasPlus)
        {
            Icon(Ground(pill, new DiscPart(Theme.Green, 5f, HasRing: false), 54f, 54f, isHitTarget: false).At(Corner.Right, Corner.Center, -8f), "plus", 46f);
            button = AddButton(pill);
            pill.Get<Shape>()!.HitMargin = 26f;
        }

        return new CurrencyPill(pill, label, button);
    }

    private static T At<T>(this T component, Vector2 corner, float x = 0f, float y = 0f)
        where T : SceneComponent
    {
        ((RectNode)component.Node).At(corner, x, y);
        return component;
    }

    private static T At<T>(this T component, Vector2 anchor, Vector2 pivot, float x = 0f, float y = 0f)
        where T : SceneComponent
    {
        ((RectNode)component.Node).At(anchor, pivot, x, y);
        return component;
    }
}

public sealed record CurrencyPill(RectNode Node, Label Amount, Button? Button);
