using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Lets a light grow and fade, for what waits to be pressed.</summary>
public sealed class Breathing : SceneComponent, IStepped
{
    private const double Period = 1.6;

    public void Step() => Node.Get<Graphic>()!.Alpha = .6f + (.4f * (float)Math.Sin(Stage.Clock.RealTime * Math.Tau / Period));
}
