using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

public enum ControlState
{
    Normal,
    Pressed,
    Disabled,
}

/// <summary>A component on a control's node that shows the control's state.</summary>
public interface IControlLook
{
    void Show(ControlState state);
}

/// <summary>Something to press. It reacts while it is interactable and every <see cref="OpacityGroup"/> above lets it.</summary>
public class Button : SceneComponent, IPressHandler, IReleaseHandler, IClickHandler
{
    private bool interactable = true;

    public event Action? Clicked;

    /// <summary>What a disabled look is put on, where the button's users want one.</summary>
    public Graphic? TargetGraphic { get; set; }

    public bool IsPressed { get; private set; }

    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable != value)
            {
                interactable = value;
                UpdateLook();
            }
        }
    }

    /// <summary>Reacts right now.</summary>
    public bool IsInteractable => interactable && Node.AllowsInput();

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (IsInteractable)
        {
            IsPressed = true;
            UpdateLook();
        }
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        IsPressed = false;
        UpdateLook();
    }

    public virtual void OnPointerClick(PointerEvent pointer) => Click();

    /// <summary>As if a pointer had clicked.</summary>
    public void Click()
    {
        if (IsLive && IsInteractable)
        {
            Clicked?.Invoke();
        }
    }

    protected internal override Action RememberState()
    {
        var remembered = Interactable;
        return () => Interactable = remembered;
    }

    protected override void OnEnable() => UpdateLook();

    protected override void OnDisable()
    {
        IsPressed = false;
        UpdateLook();
    }

    private void UpdateLook()
    {
        var state = !interactable ? ControlState.Disabled : IsPressed ? ControlState.Pressed : ControlState.Normal;
        for (var i = 0; i < Node.Components.Count; i++)
        {
            (Node.Components[i] as IControlLook)?.Show(state);
        }
    }
}
