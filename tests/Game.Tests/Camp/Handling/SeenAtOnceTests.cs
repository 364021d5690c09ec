/*
 * Tests where things land that the player buys or is given. The board is filled with coins except
 * for two cells behind a press and three in the open. The camera is centred on a hidden cell, then
 * one of three sources hands out an object, which must land in the open.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

/// <summary>What comes to the player falls where he sees it, though there is room behind a machine in the middle of the view.</summary>
public sealed class SeenAtOnceTests : IDisposable
{
    private readonly CampGame game = new();

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("shop", "minion_egg")]
    [InlineData("quest", "chest")]
    [InlineData("day", "tree_1")]
    public void NothingLandsBehindAMachine(string from, string id)
    {
        game.AddBoard(9, 9);
        game.Add("press", 4, 3);
        Vector2Int[] behind = [new(4, 4), new(5, 4)];
        Vector2Int[] open = [new(1, 6), new(2, 6), new(3, 6)];
        // The copy is needed because each coin takes its tile out of the group that is being
        // walked through.
        foreach (var tile in game.Context.GetGroup(GameMatcher.Empty).ToList())
        {
            var cell = tile.gridElement.position;
            if (!behind.Contains(cell) && !open.Contains(cell))
            {
                game.Add("coin", cell.X, cell.Y);
            }
        }

        var camera = game.Context.camera.comp;
        camera.Position = game.Grid.Presenter.GetWorldPosition(behind[0]);
        // The finger presses there too, so the hidden cell is the nearest to both the view and the
        // finger.
        Stage.Current.Pointers.Press(1, camera.WorldToScreen(camera.Position));
        Claim(from);
        game.Frames(60);
        var found = game.Objects.Where(thing => thing.id.value == id).Select(thing => thing.gridElement.position).ToList();
        // Assert.All passes on an empty list, so something must have arrived first.
        Assert.NotEmpty(found);
        Assert.All(found, cell => Assert.Contains(cell, open));
    }

    private void Claim(string from)
    {
        switch (from)
        {
            case "shop":
                GameServices.Wallet.SetCurrency("gold", 500);
                game.Contexts.action.CreateEntity().AddBuyObject("minion_egg", "minions");
                break;
            case "quest":
                var quest = game.Contexts.quest.RequestQuest("merge_3");
                // The quest gets two frames to be set up before it is collected.
                game.Frames(2);
                quest.isCollectQuest = true;
                break;
            default:
                game.Contexts.player.CreateEntity().AddClaimDailyLevelGoalCmd("tier_1", false);
                break;
        }
    }
}
