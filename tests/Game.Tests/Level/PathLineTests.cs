namespace Quorvel.Game.Tests.Level;

public sealed class PathLineTests
{
    /// <summary>Also far from the middle of the level, and where somebody drags the view ahead of the drone.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(36)]
    public void TheEndOfTheWayIsMarkedWhereverThePlayerLooks(int end)
    {
        using var world = new LevelWorld(string.Concat(Enumerable.Repeat("...\n", 40)) + ".@.");
        world.Context.cameraEntity!.isCameraDragging = true;
        world.Context.cameraEntity.ReplaceCameraPosition(world.Context.cameraEntity.position.value with { Y = world.At(1, end).Y }, false);
        world.Frames(2);
        var floor = LevelWorld.ColorAt(world.At(1, end));
        world.Fly(1, end);
        world.Frames(2);
        Assert.NotEqual(floor, LevelWorld.ColorAt(world.At(1, end)));
    }
}
