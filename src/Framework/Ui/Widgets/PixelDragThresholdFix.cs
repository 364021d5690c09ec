/*
 * Sets the drag threshold in proportion to the display's dots per inch, on waking and at each
 * display change until the component is destroyed.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Lets fingers tremble equally far on every screen before they drag.</summary>
public sealed class PixelDragThresholdFix : SceneComponent
{
    public int referenceDPI { get; init; } = 100;

    public float referencePixelDrag { get; init; } = 20f;

    protected override void OnWake()
    {
        Apply();
        Stage.Display.Changed += Apply;
    }

    protected override void OnDestroy() => Stage.Display.Changed -= Apply;

    /// <summary>
    /// With the defaults, 200 dots per inch give 20 * (200 / 100) = 40.
    /// </summary>
    private void Apply() =>
        UiRoot.Of(Stage).Input.DragThreshold = (int)MathF.Round(
            referencePixelDrag * (Stage.Display.DotsPerInch / referenceDPI), MidpointRounding.ToEven);
}
