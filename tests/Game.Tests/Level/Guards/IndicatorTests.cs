using System.Numerics;

namespace Quorvel.Game.Tests.Level.Guards;

public sealed class IndicatorTests
{
    [Fact]
    public void GuardsBeyondTheScreenAreMarkedAtItsEdgeWithinTheRadar()
    {
        using var world = new LevelWorld("...\n...\n.^.\n.@.");
        var (guard, camera) = (world.Standing[0], world.Context.camera.comp);
        world.Drone.ReplaceRadar(100);
        var edge = camera.ViewportToWorld(new Vector2(.5f, 1));

        Assert.False(IsMarkedAt(edge));
        Assert.True(IsMarkedAt(edge + new Vector2(0, .2f)));
        var mark = guard.indicated.indicator;
        Assert.Equal(edge.Y - .5f, mark.position.value.Y, .01f);
        Assert.Equal(90, mark.rotation.angle, .01f);

        world.Drone.ReplaceRadar(1);
        Assert.False(IsMarkedAt(edge + new Vector2(0, 2)));
        Assert.False(mark.isEnabled);

        bool IsMarkedAt(Vector2 place)
        {
            world.Put(guard, place);
            world.Frame();
            return guard.hasIndicated;
        }
    }
}
