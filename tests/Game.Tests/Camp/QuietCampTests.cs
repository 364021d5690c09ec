/*
 * Checks that a camp with moss, a machine and an orb under way allocates no managed memory on this
 * thread during 60 frames.
 */
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

public sealed class QuietCampTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Moss grows, a machine works and an orb flies; between two events that costs no memory.</summary>
    [Fact]
    public void NothingIsAllocatedWhileNothingHappens()
    {
        game.Enter();
        var machine = game.Add("potting_shed", 15, 4);
        var orb = GameServices.Entity.CreateCampObject("light_orb_1", game.Grid.Presenter.GetWorldPosition(new Vector2Int(15, 4)));
        // Slowed down, so that the orb is still flying when the measuring ends.
        orb.movementSpeed.baseSpeed = .1f;
        game.Frames(120);
        // Without all three at work, a count of zero would prove nothing.
        Assert.True(machine.hasGenerating && orb.healingOrb.target != null && game.Context.GetGroup(GameMatcher.MossGeneration).Count > 0);
        var before = GC.GetAllocatedBytesForCurrentThread();
        game.Frames(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
