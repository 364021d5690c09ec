/*
 * Creates 10,000 entities with the same four components in one context, destroys them and clears
 * the event systems, all within one invocation, so that the next one can fill the same context
 * again.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;

namespace Quorvel.Benchmarks;

/// <summary>What does it cost to fill the world with 10,000 objects and to clear it again?</summary>
[MemoryDiagnoser]
public class EntityLifeBenchmark
{
    private const int Amount = 10_000;

    private readonly GameContext game;
    private readonly GameEventSystems events;

    public EntityLifeBenchmark()
    {
        var contexts = new Contexts();
        game = contexts.game;
        events = new GameEventSystems(contexts);
    }

    /// <summary>
    /// The measured time is divided by Amount, so the figures are for one object created and
    /// destroyed.
    /// </summary>
    [Benchmark(OperationsPerInvoke = Amount)]
    public void CreateAndDestroy()
    {
        for (var i = 0; i < Amount; i++)
        {
            var entity = game.CreateEntity();
            entity.AddId("tree");
            entity.AddPosition(new Vector3(i));
            entity.AddPower(1);
            entity.isCampObject = true;
        }

        foreach (var entity in game.Entities)
        {
            entity.Destroy();
        }

        events.Clear();
    }
}
