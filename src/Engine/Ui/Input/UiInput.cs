using System.Numerics;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Turns pointers into events of the interface. What is hit first takes the press; the nearest node above it that has
/// handlers hears of it. A drag that another node takes, such as a list, ends the press without a click.
/// </summary>
public sealed class UiInput(UiRoot root)
{
    /// <summary>The pointer that stands for a key.</summary>
    private const long KeyPointer = long.MinValue;

    private readonly Dictionary<long, Press> presses = [];
    private readonly PointerEvent wheel = new();
    private SceneNode? selected;

    /// <summary>Any pointer went down, over the interface or not.</summary>
    public event Action<Vector2>? Pressed;

    /// <summary>The control that the keyboard works on. A press elsewhere takes that away.</summary>
    public SceneNode? Selected
    {
        get => selected is { ActiveInHierarchy: true } ? selected : null;
        set
        {
            if (selected != value)
            {
                var old = selected;
                selected = value;
                KeysOf(old)?.OnSelected(false);
                KeysOf(value)?.OnSelected(true);
            }
        }
    }

    /// <summary>Call it when a control can no longer hear keys.</summary>
    public void Deselect(SceneNode node) => Selected = selected == node ? null : selected;

    /// <summary>Pixels that a pointer has to move before it drags.</summary>
    public int DragThreshold { get; set; } = 20;

    /// <summary>What keys may press, newest last.</summary>
    internal List<PressedByKey> Shortcuts { get; } = [];

    public bool IsOverUi(Vector2 point) => Find(point) is not null;

    /// <summary>The foremost graphic that a press there would hit.</summary>
    public Graphic? Find(Vector2 point) => HitTest.Find(root, point);

    public void Down(long id, Vector2 point)
    {
        Up(id, point, isCancelled: true);
        Pressed?.Invoke(point);
        var target = HitTest.Find(root, point)?.Node;
        var control = FindNode<IPressHandler, IReleaseHandler, IClickHandler>(target);
        Selected = control == selected ? selected : null;
        var press = new Press
        {
            Event = { Position = point, PressPosition = point },
            Control = control,
            Place = (control as RectNode)?.ScreenMatrix ?? default,
            DragNode = FindNode<IDragHandler, IDragHandler, IDragHandler>(target),
        };
        presses[id] = press;
        Send(control, press.Event, static (component, pointer) => (component as IPressHandler)?.OnPointerDown(pointer));
    }

    public void Move(long id, Vector2 point)
    {
        if (!presses.TryGetValue(id, out var press) || press.Event.Position == point)
        {
            return;
        }

        var pointer = press.Event;
        (pointer.Delta, pointer.Position) = (point - pointer.Position, point);
        if (press.DragNode is null)
        {
            return;
        }

        if (!press.IsDragging && (point - pointer.PressPosition).LengthSquared() >= DragThreshold * DragThreshold)
        {
            press.IsDragging = true;
            if (press.Control != press.DragNode)
            {
                Release(press);
            }

            Send(press.DragNode, pointer, static (component, pointer) => (component as IDragHandler)?.OnDragStart(pointer));
        }

        if (press.IsDragging)
        {
            Send(press.DragNode, pointer, static (component, pointer) => (component as IDragHandler)?.OnDrag(pointer));
        }
    }

    /// <summary>A cancelled press, as when the window loses the pointer, ends without a click.</summary>
    public void Up(long id, Vector2 point, bool isCancelled = false)
    {
        if (!presses.Remove(id, out var press))
        {
            return;
        }

        var pointer = press.Event;
        (pointer.Delta, pointer.Position) = (point - pointer.Position, point);
        var control = press.Control;
        Release(press);
        if (press.IsDragging)
        {
            Send(press.DragNode, pointer, static (component, pointer) => (component as IDragHandler)?.OnDragEnd(pointer));
        }

        if (control is not null && !isCancelled && IsStillOver(press.Place, control, point))
        {
            Send(control, pointer, static (component, pointer) => (component as IClickHandler)?.OnPointerClick(pointer));
        }
    }

    /// <summary>Ends all presses of the control without a click. Call it when it comes to stand for something else.</summary>
    public void Release(SceneNode control)
    {
        foreach (var press in presses.Values)
        {
            if (press.Control == control)
            {
                Release(press);
            }
        }
    }

    public void Scroll(Vector2 point, float notches)
    {
        (wheel.Position, wheel.Delta) = (point, new Vector2(0f, notches));
        var node = FindNode<IScrollHandler, IScrollHandler, IScrollHandler>(HitTest.Find(root, point)?.Node);
        Send(node, wheel, static (component, pointer) => (component as IScrollHandler)?.OnScroll(pointer));
    }

    /// <summary>As if a finger tapped the control. Does nothing where none could.</summary>
    public void Tap(RectNode control)
    {
        if (CanReach(control))
        {
            var middle = MiddleOf(control);
            Down(KeyPointer, middle);
            Up(KeyPointer, middle);
        }
    }

    internal void OnKey(KeyPress press)
    {
        if (KeysOf(Selected)?.OnKey(press) != true && !press.IsRepeat
            && Shortcuts.FindLast(shortcut => shortcut.Key == press.Key && CanReach((RectNode)shortcut.Node)) is { } shortcut)
        {
            Tap((RectNode)shortcut.Node);
        }
    }

    internal void OnTyped(string text) => KeysOf(Selected)?.OnTyped(text);

    internal void OnComposing(string text, int caret) => KeysOf(Selected)?.OnComposing(text, caret);

    private static IKeyHandler? KeysOf(SceneNode? node)
    {
        for (var i = 0; node is not null && i < node.Components.Count; i++)
        {
            if (node.Components[i] is IKeyHandler handler)
            {
                return handler;
            }
        }

        return null;
    }

    private static Vector2 MiddleOf(RectNode control) => Vector2.Transform((Corner.Center - control.Pivot) * control.Size, control.ScreenMatrix);

    private static void Release(Press press)
    {
        var control = press.Control;
        press.Control = null;
        Send(control, press.Event, static (component, pointer) => (component as IReleaseHandler)?.OnPointerUp(pointer));
    }

    private bool CanReach(RectNode control) =>
        control.ActiveInHierarchy && FindNode<IPressHandler, IReleaseHandler, IClickHandler>(HitTest.Find(root, MiddleOf(control))?.Node) == control;

    /// <summary>A control that shrinks or moves under the finger takes the pressed spot along.</summary>
    private bool IsStillOver(in Matrix3x2 place, SceneNode control, Vector2 point)
    {
        if (control is RectNode rect && Matrix3x2.Invert(place, out var inverse))
        {
            point = Vector2.Transform(point, inverse * rect.ScreenMatrix);
        }

        return FindNode<IPressHandler, IReleaseHandler, IClickHandler>(HitTest.Find(root, point)?.Node) == control;
    }

    private static SceneNode? FindNode<TFirst, TSecond, TThird>(SceneNode? node)
    {
        for (; node is not null; node = node.Parent)
        {
            for (var i = 0; i < node.Components.Count; i++)
            {
                if (node.Components[i] is { Enabled: true } and (TFirst or TSecond or TThird))
                {
                    return node;
                }
            }
        }

        return null;
    }

    /// <summary>A handler that fails must not keep the others from hearing.</summary>
    private static void Send(SceneNode? node, PointerEvent pointer, Action<SceneComponent, PointerEvent> deliver)
    {
        for (var i = 0; node is not null && i < node.Components.Count; i++)
        {
            var component = node.Components[i];
            if (!component.IsLive)
            {
                continue;
            }

            try
            {
                deliver(component, pointer);
            }
            catch (Exception exception)
            {
                EngineLog.Error($"{component.GetType().Name} on '{node.Name}' failed at a pointer event", exception);
            }
        }
    }

    private sealed class Press
    {
        public PointerEvent Event { get; } = new();

        public bool IsDragging { get; set; }

        /// <summary>The node that hears of press, release and click; none after a drag took over.</summary>
        public SceneNode? Control { get; set; }

        /// <summary>Where the control lay on the screen when it was pressed.</summary>
        public Matrix3x2 Place { get; init; }

        public SceneNode? DragNode { get; init; }
    }
}
