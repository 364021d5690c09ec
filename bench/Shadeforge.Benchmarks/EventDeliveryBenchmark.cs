/*
 * Measures how a change of position gets from an entity to its listener. The constructor registers
 * this object as the listener of 10,000 entities and executes the event systems once, so that the
 * changes of the setup are dealt with before anything is measured. MoveAndHear replaces each
 * position and executes the systems, which call OnPosition.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;

namespace Quorvel.Benchmarks;

/// <summary>What does it cost that 10,000 objects move and their views hear of it, and what does a quiet frame cost?</summary>
[MemoryDiagnoser]
public class EventDeliveryBenchmark : IPositionListener
{
    private const int Amount = 10_000;

    private readonly Contexts contexts = new();
    private readonly GameEventSystems events;
    private readonly GameEntity[] entities = new GameEntity[Amount];
    private float sum;

    public EventDeliveryBenchmark()
    {
        events = new GameEventSystems(contexts);
        for (var i = 0; i < Amount; i++)
        {
            entities[i] = contexts.game.CreateEntity();
            entities[i].AddPosition(default);
            entities[i].AddPositionListener(this);
        }

        events.Execute();
    }

    public void OnPosition(GameEntity entity, Vector3 value) => sum += value.X;

    [Benchmark(OperationsPerInvoke = Amount)]
    public float MoveAndHear()
    {
        foreach (var entity in entities)
        {
            entity.ReplacePosition(Vector3.One);
        }

        events.Execute();
        return sum;
    }

    /// <summary>
    /// This figure is for a whole call, whereas that of MoveAndHear is divided by 10,000.
    /// </summary>
    [Benchmark]
    public void QuietFrame() => events.Execute();
}
