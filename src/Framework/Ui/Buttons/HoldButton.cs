using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Acts at once when pressed and goes on acting while it is held.</summary>
public sealed class HoldButton : Button, IStepped
{
    public const float HOLD_TIME = .4f;
    public const float INTERVAL_TIME = .32f;

    private float timer;

    public event Action? onTrigger;

    public event Action? onComplete;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (IsInteractable)
        {
            onTrigger?.Invoke();
            timer = 0f;
        }
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        if (IsInteractable)
        {
            onComplete?.Invoke();
        }
    }

    public void Step()
    {
        if (!IsPressed || !IsInteractable)
        {
            return;
        }

        timer += Stage.Clock.DeltaTime;
        if (timer > HOLD_TIME)
        {
            onTrigger?.Invoke();
            timer = INTERVAL_TIME;
        }
    }
}
