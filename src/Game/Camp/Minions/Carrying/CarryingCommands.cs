/*
 * Lists the empty tiles, and lets a chosen minion carry a chosen object to a cell by way of
 * CarryTo, after which CarryingSystem does the walking.
 */
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Console commands to try out how minions carry things.</summary>
public static class CarryingCommands
{
    [TerminalCommand("empty_tiles")]
    public static void PrintEmptyTiles()
    {
        foreach (var tile in Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.Empty)))
        {
            Terminal.Logger.Log(tile.gridElement.position);
        }
    }

    [TerminalCommand("carry_object")]
    public static void CarryObject(string objectUid, string carrierUid, int positionX, int positionY)
    {
        var context = Contexts.sharedInstance.game;
        // Nothing happens, and nothing is logged, when an id is unknown, the object is already
        // carried or the minion has its hands full.
        if (context.GetEntityWithUniqueId(objectUid) is { hasCarried: false } entity
            && context.GetEntityWithUniqueId(carrierUid) is { hasCarrying: false } carrier
            && CampBoard.TryGet(out var grid))
        {
            entity.CarryTo(carrier, grid.Presenter.GetWorldPosition(new Vector2Int(positionX, positionY)));
        }
    }
}
