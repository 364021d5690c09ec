using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Steps a tile's view while something on it is under way. Most of the several hundred tiles never need it.</summary>
public sealed class TileClock : SceneComponent, IStepped
{
    public TileClock() => Enabled = false;

    public void Step() => Enabled = Node.Get<TileViewController>()!.Advance(Stage.Clock.DeltaTime);
}
