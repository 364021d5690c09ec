namespace Quorvel.Game.Tests.Level;

public sealed class LevelFrameTests
{
    /// <summary>Only a guard who sets out takes memory, for his way.</summary>
    [Fact]
    public void GuardsOnTheirRoundsLeaveNoGarbage()
    {
        using var world = new LevelWorld("""
            ^...<...^..^
            .##..##..##.
            v...^....<.<
            .##..##..##.
            ^.........<v
            ###########.
            ###########.
            @...........
            """);
        world.Frames(600);
        Assert.Equal(11, world.Standing.Count);
        Assert.InRange(Enumerable.Range(0, 600).Count(_ => Allocate(world) == 0), 540, 600);
        Assert.Empty(world.Errors);
    }

    private static long Allocate(LevelWorld world)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        world.Frame();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
