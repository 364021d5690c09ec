using System.Numerics;
using Quorvel.Engine.Input;

namespace Quorvel.Engine.Ui;

/// <summary>What a pointer does. It is reused: keep values, not the object.</summary>
public sealed class PointerEvent
{
    /// <summary>On the screen, in pixels from the lower left.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>Movement since the last event; notches of the wheel upwards.</summary>
    public Vector2 Delta { get; internal set; }
}

/// <summary>Hears the press. The nearest node above the hit graphic that has handlers gets it, all handlers on that node.</summary>
public interface IPressHandler
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>Hears that a press that it took has ended, wherever the pointer is.</summary>
public interface IReleaseHandler
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Hears that the pointer went up over the same control on which it went down, without dragging in between.</summary>
public interface IClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IDragHandler
{
    void OnDragStart(PointerEvent pointer);

    void OnDrag(PointerEvent pointer);

    void OnDragEnd(PointerEvent pointer);
}

/// <summary>Hears the keyboard while its node is the selected control.</summary>
public interface IKeyHandler
{
    void OnSelected(bool isSelected);

    /// <summary>Answers whether the key meant something here.</summary>
    bool OnKey(in KeyPress press);

    void OnTyped(string text)
    {
    }

    /// <summary>See <see cref="Keyboard.Composing"/>.</summary>
    void OnComposing(string text, int caret)
    {
    }
}

public interface IScrollHandler
{
    void OnScroll(PointerEvent pointer);
}

/// <summary>Says at which points pointers reach its node and everything below.</summary>
public interface IHitFilter
{
    bool Accepts(Vector2 worldPoint);
}
