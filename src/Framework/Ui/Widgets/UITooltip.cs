/*
 * Shows a text beside a point of the screen and picks the side by trying them in turn. Show fills
 * in the text and the wanted size while the tooltip is parked at OffScreen, then starts a routine.
 * A frame later the routine lays out the interface and calls SetPosition, which needs the measured
 * size and the canvas and data that Show stored.
 */
using System.Collections;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>A text that points at something on the screen, on a side where it has room.</summary>
public class UITooltip(LayoutElement layoutElement, Label text) : SceneComponent
{
    private static readonly Vector2 OffScreen = new(-1000f, -1000f);

    private RectNode mainCanvas = null!;
    private TooltipData currentData = null!;

    /// <summary>Hears on which side of its thing the tooltip stands.</summary>
    public Action<PositionDirection>? Placed { get; init; }

    /// <summary>
    /// Positions count from the canvas middle. The upper and right edges are exclusive: on a canvas
    /// 800 wide, a box 100 wide fits at x = -350 but not at 350.
    /// </summary>
    public static bool IsInScreen(Vector2 position, Vector2 size, Vector2 canvasSize)
    {
        var (min, max, edge) = (position - (size / 2f), position + (size / 2f), canvasSize / 2f);
        return min.X >= -edge.X && min.Y >= -edge.Y && max.X < edge.X && max.Y < edge.Y;
    }

    public void Show(RectNode canvas, TooltipData data)
    {
        var rect = (RectNode)Node;
        (mainCanvas, currentData) = (canvas, data);
        rect.AnchoredPosition = OffScreen;
        rect.Active = true;
        (layoutElement.PreferredWidth, layoutElement.PreferredHeight) = (data.width, data.height);
        text.Text = data.text;
        Stage.Routines.Start(PlaceWhenSized(), Node);
    }

    public virtual void SetPosition()
    {
        var rect = (RectNode)Node;
        var (size, canvasSize) = (rect.Size, mainCanvas.Size);
        // Turns pixels into canvas units from the middle: 500 pixels right of it on a display 2000
        // wide is a quarter, so 200 on a canvas 800 wide.
        var anchor = (currentData.screenPosition - ScreenPosition.center) / Stage.Display.Size * canvasSize;
        // Half of both sizes together, so that the tooltip's edge just touches the thing's edge.
        var gap = (size + currentData.offsetSize) / 2f;
        var side = currentData.preferredDirection;
        var position = anchor;
        // Starts at the preferred side and wraps round: Left tries Left, Bottom, Top, Right. If
        // none fits, the last one tried is kept.
        for (var i = 0; i < 4; i++)
        {
            side = (PositionDirection)(((int)currentData.preferredDirection + i) % 4);
            position = anchor + side switch
            {
                PositionDirection.Top => new Vector2(0f, gap.Y),
                PositionDirection.Right => new Vector2(gap.X, 0f),
                PositionDirection.Left => new Vector2(-gap.X, 0f),
                _ => new Vector2(0f, -gap.Y),
            };
            if (IsInScreen(position, size, canvasSize))
            {
                break;
            }
        }

        rect.AnchoredPosition = position;
        Placed?.Invoke(side);
    }

    private IEnumerator PlaceWhenSized()
    {
        yield return null;
        UiRoot.Of(Stage).LayOut();
        SetPosition();
    }
}
