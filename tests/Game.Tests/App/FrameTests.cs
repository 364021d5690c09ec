using System.Reflection;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

/// <summary>The order decides what a player sees happen in one frame, and who is hit, seen or found first: it must not change by accident.</summary>
public sealed class FrameTests : IDisposable
{
    /// <summary>They stand ready for other ways to play.</summary>
    private static readonly string[] spare =
    [
        nameof(GridObjectPlacementSystem), nameof(HighlightPossibleFeedSystem), nameof(PlaceObjectToGeneratorSystem), nameof(PlaceSelectedObjectSystem),
    ];

    private readonly GameWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>A class that is in no list fails here too. New systems may stand anywhere: the table knows those whose place has proved right.</summary>
    [Fact]
    public void EverySystemHasItsPlaceInTheFrame()
    {
        MainCamera.Create(Stage.Current);
        using var reader = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream("frame")!);
        var table = reader.ReadToEnd().TrimEnd().Split('\n');
        var placed = SystemTimes.Walk(new GameSystems(world.Contexts)).Select(part => (part.Depth, Name: part.System.GetType().Name)).ToList();
        var built = typeof(GameSystems).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(ISystem))).Select(type => type.Name);
        Assert.Equal(spare, built.Except(placed.Select(part => part.Name)).Order());

        var known = table.Select(line => line.Trim()).ToHashSet();
        Assert.Equal(table, placed.Where(part => known.Contains(part.Name)).Select(part => new string(' ', 2 * part.Depth) + part.Name));
    }
}
