using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class CampFrameTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The largest camp there can be, all alive and in use but for one row, where moss grows and an orb is on its way.</summary>
    [Fact]
    public void AQuietFrameAllocatesNothing()
    {
        game.AddBoard(24, 24);
        string[] kinds = ["tree_1", "lantern_1", "potting_shed", "moss", "fruit_2"];
        for (var i = 0; i < 24 * 23; i++)
        {
            game.Add(kinds[(i + (i / 24 * 2)) % kinds.Length], i % 24, i / 24);
        }

        game.Tile(new Vector2Int(0, 23)).AddDeadTile(1, 1);
        var orb = GameServices.Entity.CreateCampObject("light_orb_1", game.Grid.Presenter.GetWorldPosition(new Vector2Int(23, 23)));
        orb.movementSpeed.baseSpeed = .1f;
        game.Frames(300);

        Assert.True(orb.healingOrb.target != null && game.Context.GetGroup(GameMatcher.MossGeneration).Count == 23);
        Assert.Equal(0, game.GetAllocation(300));
    }
}
