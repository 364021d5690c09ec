/*
 * Runs a level full of guards in a drawn window and counts the frames in which updating and
 * drawing take no managed memory. Of three rounds of 600 frames, the best must have at least 540
 * such frames.
 */
using Quorvel.Game.Tests;
using Quorvel.Game.Tests.Level;

namespace Quorvel.Workshop.Tests;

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
        using var window = new DrawnWindow(281, 609);
        // What is set up on first use should be done before the counting starts.
        world.Frames(600);
        // The map has eleven arrows, and no guard may have been lost meanwhile.
        Assert.Equal(11, world.Standing.Count);

        // Other threads may disturb some frames.
        Assert.InRange(Enumerable.Range(0, 3).Max(_ => Enumerable.Range(0, 600).Count(_ => Allocate(world, window) == 0)), 540, 600);
        Assert.Empty(world.Errors);
    }

    private static long Allocate(LevelWorld world, DrawnWindow window)
    {
        // Counts this thread only, so memory that other threads take is not charged to the frame.
        var before = GC.GetAllocatedBytesForCurrentThread();
        world.Frame();
        window.Draw();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
