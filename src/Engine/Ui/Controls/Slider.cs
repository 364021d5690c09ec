using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>A bar whose end follows the finger. Its handle hangs on the left edge of the bar.</summary>
public sealed class Slider(Bar bar, RectNode? handle) : SceneComponent, IFraction, IPressHandler, IDragHandler
{
    private float value;

    /// <summary>Hears what the player does, not what code sets.</summary>
    public event Action<float>? Changed;

    public bool Interactable { get; set; } = true;

    /// <summary>From 0 to 1; what lies outside shows as the nearer end.</summary>
    public float Value
    {
        get => value;
        set
        {
            this.value = value;
            bar.Value = value;
            if (handle is not null)
            {
                var shown = float.IsNaN(value) ? 0f : Math.Clamp(value, 0f, 1f);
                (handle.AnchorMin, handle.AnchorMax) = (new Vector2(shown, .5f), new Vector2(shown, .5f));
            }
        }
    }

    public void OnPointerDown(PointerEvent pointer) => Follow(pointer);

    public void OnDragStart(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    public void OnDragEnd(PointerEvent pointer)
    {
    }

    private void Follow(PointerEvent pointer)
    {
        var rect = (RectNode)Node;
        if (!Interactable || !Node.AllowsInput() || !rect.TryToFraction(pointer.Position, out var place))
        {
            return;
        }

        Value = Math.Clamp(place.X, 0f, 1f);
        Changed?.Invoke(value);
    }
}
