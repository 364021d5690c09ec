using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

public enum CanvasSpace
{
    /// <summary>Over everything, in the window's own coordinates.</summary>
    Screen,

    /// <summary>Inside the world, seen through the camera.</summary>
    World,
}

/// <summary>
/// The root of a tree of rectangles. A top canvas on the screen sizes its rectangle to the window; one inside another
/// canvas only has its own place in the drawing order.
/// </summary>
public sealed class UiCanvas(CanvasSpace space = CanvasSpace.Screen, int order = 0) : SceneComponent
{
    /// <summary>The smallest canvas that the window must hold: wide enough for the HUD, high enough for the popups.</summary>
    public Vector2 ReferenceSize { get; set; } = new(1125f, 2000f);

    public CanvasSpace Space { get; } = space;

    /// <summary>Higher ones are drawn later and hit first.</summary>
    public int Order
    {
        get;
        set
        {
            field = value;
            if (IsLive)
            {
                UiRoot.Of(Stage).Sort();
            }
        }
    } = order;

    /// <summary>Pixels of the window for each canvas unit.</summary>
    public float ScaleFactor { get; private set; } = 1f;

    protected override void OnEnable() => UiRoot.Of(Stage).Add(this);

    protected override void OnDisable() => UiRoot.Of(Stage).Remove(this);

    internal void FitTo(Vector2 viewSize)
    {
        if (Space != CanvasSpace.Screen || Node is not RectNode { Parent: not RectNode } rect)
        {
            return;
        }

        ScaleFactor = MathF.Min(viewSize.X / ReferenceSize.X, viewSize.Y / ReferenceSize.Y);
        rect.Scale = new Vector2(ScaleFactor);
        rect.AnchoredPosition = viewSize / 2f;
        rect.Size = viewSize / ScaleFactor;
    }
}
