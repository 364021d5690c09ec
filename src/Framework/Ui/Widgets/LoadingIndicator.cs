using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>Turns its node, in degrees a second.</summary>
public sealed class LoadingIndicator(float speed = 200f) : SceneComponent, IStepped
{
    public void Step() => Node.Rotation = (Node.Rotation + (speed * Stage.Clock.DeltaTime)) % 360f;
}
