using BenchmarkDotNet.Attributes;
using Quorvel.Shadeforge;

namespace Quorvel.Benchmarks;

/// <summary>How long does all game data take to load? The first call also pays for warming up the JSON library.</summary>
[MemoryDiagnoser]
public class GameDataBenchmark
{
    [Benchmark]
    public void Load()
    {
        Contexts.sharedInstance = new Contexts();
        DataService.LoadGameDataAtOnce();
    }
}
