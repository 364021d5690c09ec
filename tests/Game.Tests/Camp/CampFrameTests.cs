using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class CampFrameTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The largest camp there can be, with every cell alive and in use.</summary>
    [Fact]
    public void AQuietFrameAllocatesNothing()
    {
        game.AddBoard(24, 23);
        string[] kinds = ["tree_1", "lantern_1", "potting_shed", "moss", "fruit_2"];
        for (var i = 0; i < 24 * 23; i++)
            game.Add(kinds[(i + (i / 24 * 2)) % kinds.Length], i % 24, i / 24);
        game.Frames(300);

        var before = GC.GetAllocatedBytesForCurrentThread();
        game.Frames(300);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
