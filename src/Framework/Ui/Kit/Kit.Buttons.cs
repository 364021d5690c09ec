using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

public static partial class Kit
{
    /// <summary>A button with a text, which may hold icons such as "&lt;sprite name=gold&gt; 15".</summary>
    public static GenericButton Button(SceneNode parent, ButtonColors colors, string text, float width, float height, Action? clicked = null)
    {
        var node = ButtonBody(parent, text, width, height, out var shape, out var face);
        var style = Theme.Type.Title with { Size = MathF.Round(.46f * height) };
        var label = Label(face, text, style, width, height);
        label.ShrinksToFit = true;
        ((RectNode)label.Node).Fill(.14f * height, 0f, .14f * height, 0f);
        node.Add(new ButtonLook(shape, colors, face, label));
        var button = AddButton(node, shape);
        var generic = node.Add(new GenericButton(button, label));
        generic.Set(text, clicked);
        return generic;
    }

    /// <summary>Lets a node be pressed, with the feel of all buttons.</summary>
    /// <param name="node">The node.</param>
    /// <param name="shape">What a disabled look is put on.</param>
    /// <param name="feel">In place of the usual one.</param>
    public static Button AddButton(SceneNode node, Graphic? shape = null, KelmButton? feel = null)
    {
        // The feel is first to hear of a click, which may take the button away.
        node.Add(feel ?? new KelmButton());
        return node.Add(new Button { TargetGraphic = shape });
    }

    /// <summary>A round button with an icon, and its name below if it has one.</summary>
    public static Button RoundButton(SceneNode parent, ButtonColors colors, string icon, float size = 128f, string? name = null)
    {
        var node = ButtonBody(parent, name ?? icon, size, size, out var shape, out var face);
        Icon(face, icon, .72f * size);
        node.Add(new ButtonLook(shape, colors, face, null));
        if (name is not null)
        {
            Label(node, name, Theme.Type.Amount with { Weight = FontWeight.Bold, Size = 34f }, size, 40f).At(Corner.Bottom, Corner.Center, 0f, -4f).IsHitTarget = true;
        }

        return AddButton(node, shape);
    }

    /// <summary>The rose cross on the upper right corner of a frame. Escape presses it too.</summary>
    public static Button CloseButton(RectNode frame)
    {
        var node = Ground(frame, new DiscPart(Theme.Rose, 7f, 8f), 100f, 100f, name: "Close").At(Corner.TopRight, Corner.Center, -26f, -12f);
        node.Get<Shape>()!.HitMargin = 16f;
        Icon(node, "close", 75f).At(Corner.Center, 0f, 4f);
        var button = AddButton(node, feel: new KelmButton { clickAudioId = "collapsed" });
        node.Add<EscapeKey>();
        return button;
    }

    /// <summary>A switch with ON and OFF.</summary>
    public static OnOffButton Toggle(SceneNode parent, bool isOn = false)
    {
        var node = Ground(parent, new SwitchPart(isOn), 136f, 66f, name: "Toggle");
        var shape = node.Get<Shape>()!;
        shape.HitMargin = 22f;
        var style = Theme.Type.Small with { Size = Theme.Type.Smallest, Color = Theme.White };
        var text = Label(node, "", style, 70f, 66f);
        var knob = node.AddRect("Knob", 70f, 66f).At(Corner.Left);
        Ground(knob, new KnobPart(), 58f, 58f, isHitTarget: false);
        AddButton(node);
        var toggle = node.Add(new OnOffButton(knob, knob.Width / Theme.Time.Toggle));
        toggle.Look = on =>
        {
            shape.Part = new SwitchPart(on);
            text.Text = on ? "ON" : "OFF";
            text.Style = style with { Outline = on ? Theme.Green.TextOutline : null };
            text.At(on ? Corner.Left : Corner.Right, on ? 4f : -3f);
        };

        // At rest the knob is put in its place at once.
        node.Active = false;
        toggle.SetValue(isOn);
        node.Active = true;
        return toggle;
    }

    private static RectNode ButtonBody(SceneNode parent, string name, float width, float height, out Shape shape, out RectNode face)
    {
        var node = parent.AddRect(name, width, height);
        shape = node.Add(new Shape { IsHitTarget = true, HitMargin = MathF.Max(0f, (110f - height) / 2f) });
        face = node.AddRect("Face").Fill();
        return node;
    }
}
