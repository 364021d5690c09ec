using BenchmarkDotNet.Attributes;
using Quorvel.Ecs;

namespace Quorvel.Benchmarks;

/// <summary>What does one change cost, depending on how many groups name the component?</summary>
[MemoryDiagnoser]
public class EntityChangeBenchmark
{
    private readonly GameEntity entity;
    private readonly Collector<GameEntity> collector;

    public EntityChangeBenchmark()
    {
        var game = new Contexts().game;
        entity = game.CreateEntity();
        entity.AddPosition(default);
        entity.AddHealth(1, 1);

        // As many groups as the running game has, none of which names health.
        for (var index = 0; index < 120; index++)
        {
            game.GetGroup(GameMatcher.AllOf(index, GameComponentsLookup.Position));
        }

        collector = game.CreateCollector(GameMatcher.Rotation);
    }

    [Benchmark]
    public void ReplaceNamedByNoGroup() => entity.ReplaceHealth(1, 1);

    [Benchmark]
    public void RaiseAndLowerFlagNamedByNoGroup()
    {
        entity.isTapped = true;
        entity.isTapped = false;
    }

    [Benchmark]
    public void ReplaceNamedBy120Groups() => entity.ReplacePosition(default);

    [Benchmark]
    public void ReplaceCollected()
    {
        entity.ReplaceRotation(1);
        collector.Clear();
    }
}
