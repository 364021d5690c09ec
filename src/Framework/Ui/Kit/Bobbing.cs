using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Lets something float up and down a little.</summary>
/// <param name="height">Canvas units to each side.</param>
public sealed class Bobbing(float height) : SceneComponent, IStepped
{
    private float middle;

    public void Step() =>
        this.Place().AnchoredPosition = this.Place().AnchoredPosition with { Y = middle + (height * MathF.Sin((float)Stage.Clock.RealTime * 2.2f)) };

    protected override void OnWake() => middle = this.Place().AnchoredPosition.Y;
}
