/*
 * Tests how many objects a drop merges. A row of trees is laid out and the last one is dropped at
 * its end.
 */
using Quorvel.Engine;
using Quorvel.Shadeforge;
using Quorvel.Shadeforge.Camp;

namespace Quorvel.Game.Tests.Camp;

public sealed class MergeTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose()
    {
        Assert.Empty(game.Errors);
        game.Dispose();
    }

    /// <summary>
    /// Three become one of the next kind and the rest stays: 7 give two tree_2 and one tree_1,
    /// while 2 are too few.
    /// </summary>
    [Theory]
    [InlineData(2, "tree_1 tree_1")]
    [InlineData(3, "tree_2")]
    [InlineData(4, "tree_1 tree_2")]
    [InlineData(5, "tree_1 tree_1 tree_2")]
    [InlineData(6, "tree_2 tree_2")]
    [InlineData(7, "tree_1 tree_2 tree_2")]
    public void ADropMergesAllThatHangTogether(int count, string result)
    {
        game.AddBoard(9, 4);
        for (var x = 0; x < count - 1; x++)
            game.Add("tree_1", x, 0);
        game.Drop(game.Add("tree_1", 8, 3), count - 1, 0);
        game.Frames(40);
        Assert.Equal(result, Names());
        // A new tree must stand where the drop was made.
        Assert.Equal(count > 2 ? "tree_2" : "tree_1", game.At(count - 1, 0)?.id.value);
    }

    private string Names() => string.Join(' ', game.Objects.Select(entity => entity.id.value).Order());
}
