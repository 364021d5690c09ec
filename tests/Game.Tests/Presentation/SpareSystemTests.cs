/*
 * Runs three systems on a small board and checks where objects end up. CreateWorld makes a 4 by 4
 * board with a dead tile at (1, 3) and adds the systems it is given. The first test calls its
 * system by hand, while the other two let world.Frame run it.
 */
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Presentation;

/// <summary>Systems that stand ready for other ways to play, each in a world that has it.</summary>
public sealed class SpareSystemTests
{
    [Theory]
    [InlineData(3, 2, 3, 2)]
    [InlineData(2, 2, 0, 0)] // held by another
    [InlineData(1, 3, 0, 0)] // dead
    public void TheSelectedObjectGoesWhereTheFingerTaps(int x, int y, int endX, int endY)
    {
        using var world = CreateWorld();
        var lamp = world.Add("lantern_1", 0, 0);
        lamp.AddSelectedCampObject(true);
        world.Add("rock", 2, 2);
        var system = new PlaceSelectedObjectSystem(world.Contexts);
        system.Initialize();
        var press = world.Contexts.input.CreateEntity();
        // The finger is given as a world position, so the cell is turned into one first.
        press.AddFinger(default, CampBoard.Grid!.PositionOf(new Vector2Int(x, y)), static () => false);
        press.isFingerDown = true;
        // This system was not given to the world, so nothing else runs it: Initialize comes first,
        // then a single Execute handles the press.
        system.Execute();
        Assert.Equal(new Vector2Int(endX, endY), lamp.gridElement.position);
    }

    [Theory]
    [InlineData(3, 2, 3, 2)]
    [InlineData(2, 2, 0, 0)] // held by another
    [InlineData(1, 3, 0, 0)] // dead
    public void AMarkedObjectIsLaidWhereItIs(int x, int y, int endX, int endY)
    {
        using var world = CreateWorld(static contexts => new GridObjectPlacementSystem(contexts));
        var lamp = world.Add("lantern_1", 0, 0);
        world.Add("rock", 2, 2);
        var grid = CampBoard.Grid!;
        lamp.ReplacePosition(grid.PositionOf(new Vector2Int(x, y)));
        lamp.isPlaceGridObject = true;
        world.Frame();
        // The mark is taken off whether or not the object could be laid down. If the cell is
        // refused, the object keeps (0, 0), and the target checked below sends it back there.
        Assert.Equal((new Vector2Int(endX, endY), false), (lamp.gridElement.position, lamp.isPlaceGridObject));
        Assert.Equal(grid.PositionOf(new Vector2Int(endX, endY)), lamp.moveToPosition.targetWorldPosition);
    }

    [Theory]
    [InlineData("fruit_2", 1, true)]
    [InlineData("lantern_1", 2, false)]
    public void AMachineEatsWhatIsDroppedOnIt(string id, int missing, bool isEaten)
    {
        using var world = CreateWorld(static contexts => new PlaceObjectToGeneratorSystem(contexts));
        var press = world.Add("press", 1, 1);
        var food = world.Add(id, 0, 0);
        food.ReplacePosition(press.position.value);
        food.AddPlace(press.gridElement.position, true);
        world.Frame();
        // The press wants two of fruit_2. Dropping one leaves 1 missing and the food entity
        // disabled, while a lantern leaves the 2 as they were and stays enabled.
        Assert.Equal((missing, !isEaten), (press.generator.requirements!["fruit_2"], food.isEnabled));
    }

    private static ViewWorld CreateWorld(params ReadOnlySpan<Func<Contexts, Quorvel.Ecs.ISystem>> create)
    {
        var world = new ViewWorld(create);
        world.AddBoard(4, 4);
        CampBoard.Grid!.Get(CampBoard.Tiles, new Vector2Int(1, 3), out var tile);
        // Dead tiles are what the (1, 3) rows of the tests rely on. The cell exists because the
        // board runs from 0 to 3 both ways.
        tile!.AddDeadTile(1, 1);
        return world;
    }
}
