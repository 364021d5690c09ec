/*
 * Tests how dead ground comes back to life, through orbs or through a merge, and how it answers a
 * finger. The constructor fixes the power of the four orbs, and the expected numbers rest on it.
 * AddDead sets how many orbs a tile still needs, and AddOrb lets an orb loose near a cell. Then
 * frames run until the orbs have flown and done their work.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class HealingTests : IDisposable
{
    private readonly CampGame game = new();

    public HealingTests()
    {
        foreach (var (id, power) in (ReadOnlySpan<(string, int)>)[("light_orb_1", 1), ("light_orb_2", 3), ("light_orb_3", 5), ("light_orb_4", 40)])
        {
            ConfigManager.GetConfigEntity(id)!.healingOrbConfig.healingPower = power;
        }
    }

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// With powers 1, 3, 5 and 40, the rows fit one rule: take the strongest orb that is weaker
    /// than what is left, as often as it fits, then go on with the rest. So 5 gives 3+1+1 and not
    /// one orb of 5. A rest of 1 gives nothing: 14 becomes 5+5+3.
    /// </summary>
    [Theory]
    [InlineData(1, "")]
    [InlineData(3, "1 1 1")]
    [InlineData(5, "2 1 1")]
    [InlineData(6, "3")]
    [InlineData(14, "3 3 2")]
    public void TooMuchPowerMakesSmallerOrbs(int power, string orbs) =>
        Assert.Equal(
            orbs, string.Join(' ', HealingOrbMovementSystem.GetSplitOrbs(power).SelectMany(orb => Enumerable.Repeat(orb.Key[^1], orb.Value))));

    [Fact]
    public void AStrongOrbHealsOnFromTheEdge()
    {
        game.AddBoard(6, 1);
        AddDead(2, 4);
        AddDead(3, 1);
        AddDead(4, 100);
        var tree = game.Add("tree_1", 3, 0);
        game.Frame();
        // Tiles 2 and 4 border on living ground at 1 and 5. Tile 3 has dead ground on both sides
        // and cannot be healed yet.
        Assert.Equal([true, false, true], Cells(2, 3, 4).Select(tile => tile.isHealable));
        Assert.Equal((true, false), (tree.isDeadObject, tree.isDraggable));

        // Too much for the first tile and for the next one. The last is under fog.
        AddOrb("light_orb_4", 0);
        game.Tile(new Vector2Int(4, 0)).AddLockedTile(1);
        game.Frames(300);
        // The orb of 40 spends 4 on the first tile, and what is left goes on to the next, which
        // needs 1 and has become the edge.
        Assert.Equal([false, false, true], Cells(2, 3, 4).Select(tile => tile.hasDeadTile));
        Assert.Equal((false, true), (tree.isDeadObject, tree.isDraggable));
        Assert.Equal(2, game.Context.campSession.data.healWithOrb);
        // No piece of the orb may be left over as an object.
        Assert.Equal([tree], game.Objects);
    }

    [Fact]
    public void OrbsThatMeetShareTheGround()
    {
        game.AddBoard(3, 1);
        AddDead(2, 7);
        AddOrb("light_orb_2", 0);
        AddOrb("light_orb_2", 0);
        game.Frames(300);
        // Two orbs of 3 take 6 off the 7. The required number stays, since only the remaining one
        // goes down.
        Assert.Equal((1, 7), (game.Tile(new Vector2Int(2, 0)).deadTile.remainingOrbs, game.Tile(new Vector2Int(2, 0)).deadTile.requiredOrbs));
    }

    [Theory]
    [InlineData(true, "orb_ground_4", 0)]
    [InlineData(false, null, 6)]
    public void AnOrbThatIsNotNeededIsNotLost(bool isLandLeft, string? result, int xp)
    {
        game.AddBoard(3, 1);
        // No tile is dead here. Fog means there is land still to be healed later, so the orb is
        // kept as an object; without it the orb turns into experience.
        if (isLandLeft)
        {
            game.Tile(new Vector2Int(0, 0)).AddLockedTile(1);
        }

        FeatureLock.Get(FeatureLock.Feature.PlayerLevel).IsUnlocked = true;
        var player = game.Contexts.player.playerDataEntity!;
        var before = player.xp.point;
        AddOrb("light_orb_4", 1);
        game.Frames(2);
        Assert.Equal(result, game.Objects.SingleOrDefault()?.id.value);
        Assert.Equal(xp, player.xp.point - before);
    }

    [Fact]
    public void AMergeHealsTheGroundOfAllItTakes()
    {
        game.AddBoard(6, 2);
        AddDead(3, 50);
        AddDead(4, 50);
        game.Add("tree_1", 3, 0);
        game.Add("tree_1", 4, 0);
        // Two of the three trees stand on dead ground that needs 50 orbs each. The merge frees
        // both tiles at once, whatever they still need.
        game.Drop(game.Add("tree_1", 0, 1), 2, 0);
        game.Frames(30);
        Assert.Empty(game.Context.GetGroup(GameMatcher.DeadTile));
        Assert.Equal(2, game.Context.campSession.data.healWithMerge);
        Assert.Equal("tree_2", Assert.Single(game.Objects).id.value);
    }

    [Theory]
    [InlineData(1, false, true)]
    [InlineData(1, true, false)]
    [InlineData(0, false, false)]
    public void DeadGroundAnswersAFinger(int x, bool isLocked, bool isTapped)
    {
        game.AddBoard(2, 1);
        AddDead(1, 5);
        var tile = game.Tile(new Vector2Int(x, 0));
        if (isLocked)
        {
            tile.AddLockedTile(1);
        }

        // The system runs alone, without game frames, so its answer can be read right after
        // Execute. Dead ground under fog and living ground must not react.
        var system = new DeadTileTapSystem(game.Contexts);
        system.Initialize();
        var finger = game.Contexts.input.CreateEntity();
        finger.AddFinger(default, tile.position.value, () => false);
        finger.isFingerDown = true;
        system.Execute();
        Assert.Equal(isTapped, tile.isTapped);
    }

    private void AddDead(int x, int orbs) => game.Tile(new Vector2Int(x, 0)).AddDeadTile(orbs, orbs);

    private void AddOrb(string id, int x) =>
        GameServices.Entity.CreateCampObject(id, game.Grid.Presenter.GetWorldPosition(new Vector2Int(x, 0)) + new Vector2(.1f, 0));

    private IEnumerable<GameEntity> Cells(params int[] columns) => columns.Select(x => game.Tile(new Vector2Int(x, 0)));
}
