using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

public static partial class Kit
{
    /// <summary>A line of a list: a picture in a well, a name over a quiet line, and room for a button on the right.</summary>
    public static Row Row(SceneNode parent, float width, string icon, string name, string detail, float height = 176f)
    {
        var node = Ground(parent, new RowPart(), width, height, isHitTarget: false, "Row");
        var inner = height - 36f;
        var well = Ground(node, new WellPart(), inner, inner, isHitTarget: false).At(Corner.Left, 18f, 1f);
        well.Add(new ClipArea { Radius = 28f });
        var picture = Icon(well, icon, .8f * inner);
        var title = Label(node, name, Theme.Type.CardName with { Size = 46f }, width - inner - 60f, 56f, Corner.Left).At(Corner.Left, inner + 42f, detail.Length > 0 ? 26f : 0f);
        var text = Label(
            node,
            detail,
            Theme.Type.Level with { Weight = FontWeight.Black, Size = 36f, Outline = Theme.Dark },
            width - inner - 60f,
            46f,
            Corner.Left)
            .At(Corner.Left, inner + 42f, -30f);
        return new Row(node, picture, title, text);
    }

    /// <summary>The head of a page. A selected one stands higher; its foot belongs behind the page's well.</summary>
    public static Tab Tab(SceneNode parent, string icon, string name, float width = 222f)
    {
        var node = parent.AddRect(name, width, 150f);
        var body = Ground(node, new TabPart(false), width, 150f).At(Corner.Bottom);
        var picture = Picture(body, icon, 84f).At(Corner.Top, 0f, -14f);
        var label = Label(body, name, Theme.Type.Small, width - 16f, 44f).At(Corner.Top, 0f, -98f);
        label.ShrinksToFit = true;
        return node.Add(new Tab(body, picture, label, AddButton(node)));
    }

    /// <summary>A list that scrolls inside a rectangle. Its lower end fades while more follows.</summary>
    public static ScrollArea ScrollArea(RectNode viewport, float spacing, Insets padding, bool isHorizontal = false)
    {
        viewport.Add(new ClipArea());
        viewport.Add(new HitArea());
        var content = viewport.AddRect("Content");
        LayoutGroup layout;
        if (isHorizontal)
        {
            (content.AnchorMin, content.AnchorMax, content.Pivot, content.SizeDelta) = (Corner.BottomLeft, Corner.TopLeft, Corner.Left, Vector2.Zero);
            layout = content.Add(new HorizontalLayout { Alignment = Corner.Left });
        }
        else
        {
            content.FillTop(0f);
            layout = content.Add(new VerticalLayout { Alignment = Corner.Top });
        }

        (layout.Spacing, layout.Padding) = (spacing, padding);
        content.Add(new ContentFitter(width: isHorizontal, height: !isHorizontal));
        return viewport.Add(new ScrollArea(content, isHorizontal));
    }

    /// <summary>A sunk line to type in.</summary>
    public static TextField TextField(SceneNode parent, float width, float height, string hint, int maxLength = 200)
    {
        var node = Ground(parent, new WellPart(Theme.Radius.Button(height)), width, height, name: "Field");
        var window = node.AddRect("Window").Fill(24f, 0f, 24f, 0f);
        return node.Add(new TextField(window, Theme.Type.Body with { Color = Theme.White }, Theme.Selection) { Hint = hint, MaxLength = maxLength });
    }
}

public sealed record Row(RectNode Node, Image Picture, Label Name, Label Detail);

/// <summary>One of several heads, of which one is selected.</summary>
public sealed class Tab(RectNode body, Image picture, Label name, Button button) : SceneComponent
{
    private bool isSelected;

    public Button Button { get; } = button;

    public Label Name { get; } = name;

    public Image Picture { get; } = picture;

    public bool IsSelected
    {
        get => isSelected;
        set
        {
            isSelected = value;
            body.Get<Shape>()!.Part = new TabPart(value);
            body.Height = value ? 177f : 150f;
            Arrange();
        }
    }

    /// <summary>A picture says enough; the name stands in for one that is missing.</summary>
    public void Show(Sprite? picture, string name)
    {
        (Picture.Sprite, Name.Text) = (picture, name);
        Picture.Node.Active = picture is not null;
        Name.Node.Active = picture is null;
        Arrange();
    }

    private void Arrange()
    {
        var hasBoth = Picture.Node.Active && Name.Node.Active;
        var size = (isSelected ? 108f : 84f) + (hasBoth ? 0f : 22f);
        ((RectNode)Picture.Node).At(hasBoth ? Corner.Top : Corner.Center, 0f, hasBoth ? -14f : 0f).Size = new Vector2(size);
        ((RectNode)Name.Node).At(hasBoth ? Corner.Top : Corner.Center, 0f, !hasBoth ? 0f : isSelected ? -122f : -98f);
        Name.Style = isSelected ? Theme.Type.CardName with { Size = 40f } : Theme.Type.Small;
    }
}
