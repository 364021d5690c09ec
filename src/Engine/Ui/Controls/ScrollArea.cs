using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Shows a part of something longer, which fingers, the wheel and code move. The content hangs below the area's node;
/// it should fit its own content. Past its ends it gives way a little and springs back.
/// </summary>
public sealed class ScrollArea(RectNode content, bool isHorizontal = false) : SceneComponent, IStepped, IDragHandler, IScrollHandler, IPressHandler
{
    private const float Friction = 4f;
    private const float Spring = 12f;
    private const float WheelStep = 160f;

    private float offset;
    private float target = float.NaN;
    private float speed;
    private float dragged;
    private bool isDragging;

    public RectNode Content { get; } = content;

    public bool IsHorizontal { get; } = isHorizontal;

    /// <summary>How far the content has moved, from 0 to <see cref="Range"/>.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            (speed, target) = (0f, float.NaN);
            Place(Math.Clamp(value, 0f, Range));
        }
    }

    /// <summary>How far it can move.</summary>
    public float Range => MathF.Max(0f, Length(Content) - Length((RectNode)Node));

    public void Step()
    {
        // Lists move on while the game's time stands still.
        var seconds = Stage.Clock.RealDeltaTime;
        if (isDragging)
        {
            // A finger that rests before it leaves stops the list.
            speed = (speed * .6f) + (dragged / MathF.Max(seconds, 1f / 240f) * .4f);
            dragged = 0f;
        }
        else if (!float.IsNaN(target))
        {
            Glide(target, seconds);
            if (offset == target)
            {
                target = float.NaN;
            }
        }
        else if (offset < 0f || offset > Range)
        {
            speed = 0f;
            Glide(Math.Clamp(offset, 0f, Range), seconds);
        }
        else if (speed != 0f)
        {
            Place(offset + (speed * seconds));
            speed *= MathF.Exp(-Friction * seconds);
            speed = MathF.Abs(speed) < 8f ? 0f : speed;
        }
    }

    /// <summary>A touch stops the list.</summary>
    public void OnPointerDown(PointerEvent pointer) => (speed, target) = (0f, float.NaN);

    public void OnDragStart(PointerEvent pointer) => (isDragging, dragged, speed, target) = (true, 0f, 0f, float.NaN);

    public void OnDrag(PointerEvent pointer)
    {
        if (!isDragging)
        {
            return;
        }

        var scale = ((RectNode)Node).ScreenScale;
        var delta = IsHorizontal ? -pointer.Delta.X / scale : pointer.Delta.Y / scale;
        var isOutside = (offset < 0f && delta < 0f) || (offset > Range && delta > 0f);
        Place(offset + (isOutside ? delta * .35f : delta));
        dragged += delta;
    }

    public void OnDragEnd(PointerEvent pointer) => isDragging = false;

    public void OnScroll(PointerEvent pointer) =>
        target = Math.Clamp((float.IsNaN(target) ? offset : target) - (pointer.Delta.Y * WheelStep), 0f, Range);

    protected override void OnDisable() => (isDragging, speed, target) = (false, 0f, float.NaN);

    private void Glide(float to, float seconds)
    {
        var next = offset + ((to - offset) * (1f - MathF.Exp(-Spring * seconds)));
        Place(MathF.Abs(to - next) < .5f ? to : next);
    }

    private void Place(float value)
    {
        offset = value;
        Content.AnchoredPosition = IsHorizontal ? new Vector2(-value, 0f) : new Vector2(0f, value);
    }

    private float Length(RectNode rect) => IsHorizontal ? rect.Width : rect.Height;
}
