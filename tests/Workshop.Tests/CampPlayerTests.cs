/*
 * Lets the automatic player loose on a crowded camp and reads its decisions, to see that it leaves
 * a bubble alone until there is room for its content. The same player goes on after the rocks are
 * gone, so that only the board differs between the two halves.
 */
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

public sealed class CampPlayerTests : IDisposable
{
    private readonly PopupGame game = new();
    private readonly List<string> decisions = [];

    public void Dispose() => game.Dispose();

    /// <summary>A bot that taps in vain reports that one gets on more slowly than players do.</summary>
    [Fact]
    public void ABubbleIsTappedOnceItsContentFindsRoom()
    {
        Stage.Current.Display.Resize(562, 1218);
        GameServices.Wallet.SetCurrency("energy", 0);
        Remove(game.Camp.Objects.Where(static thing => !thing.isDeadObject));
        // Takes the empty tiles whose X + Y is even, like one colour of a chessboard: (0,0) and
        // (1,1), but not (0,1). The cells are put in a list first, because adding rocks changes
        // the group being read.
        var rocks = game.Camp.Context.GetGroup(GameMatcher.Empty).Select(static tile => tile.gridElement.position)
            .Where(static cell => (cell.X + cell.Y) % 2 == 0).ToList().ConvertAll(cell => game.Camp.Add("rock", cell.X, cell.Y));
        // The burrow is created on the cell of a rock and must come with a bubble, or there would
        // be nothing to tap.
        Assert.True(GameServices.Entity.CreateCampObject("burrow", rocks[0].gridElement.position).hasBubble);

        var player = new CampPlayer(Stage.Current, seed: 1) { Decided = decisions.Add };
        Play(player);
        Assert.DoesNotContain("taps bubble x1", decisions);

        Remove(rocks);
        Play(player);
        Assert.Contains("taps bubble x1", decisions);
    }

    private static void Remove(IEnumerable<GameEntity> things)
    {
        // Copies first, since lifting and destroying things may change the collection they come
        // from.
        foreach (var thing in things.ToList())
        {
            CampBoard.Lift(thing);
            thing.isDestroyed = true;
        }
    }

    private void Play(CampPlayer player)
    {
        // 900 frames of a sixtieth make 15 seconds of play.
        for (var i = 0; i < 60 * 15; i++)
        {
            player.Play(1 / 60f);
            game.Camp.Frame();
            Stage.Current.EndFrame();
        }
    }
}
