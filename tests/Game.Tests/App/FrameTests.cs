using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.App;

public sealed class FrameTests : IDisposable
{
    private readonly GameWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void EverySystemHasItsPlaceInTheFrame()
    {
        MainCamera.Create(Stage.Current);
        var lines = new List<string>();
        Walk(new GameSystems(world.Contexts), 0, lines);
        var placed = lines.Select(line => line.Trim()).ToHashSet();
        Assert.Empty(typeof(GameSystems).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false, IsClass: true } && type.IsAssignableTo(typeof(ISystem)) && !placed.Contains(type.Name)).Select(type => type.Name));
    }

    private static void Walk(ISystem system, int depth, List<string> lines)
    {
        lines.Add(new string(' ', 2 * depth) + system.GetType().Name);
        foreach (var part in (system as Feature)?.Systems ?? [])
        {
            Walk(part, depth + 1, lines);
        }
    }
}
