using System.Diagnostics;
using System.Globalization;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Runs the systems of a frame one by one and notes how long each takes.</summary>
public sealed class SystemTimes
{
    private readonly Dictionary<Type, long> ticks = [];
    private readonly Dictionary<Type, long> longest = [];
    private Feature? frame;
    private int frames;

    /// <summary>
    /// A system with all those inside it, in the order in which they run. The news of changes count as one: their order
    /// is their own.
    /// </summary>
    public static IEnumerable<(int Depth, ISystem System)> Walk(ISystem system, int depth = 0)
    {
        yield return (depth, system);
        if (system is Feature feature && feature.GetType().Assembly == typeof(GameSystems).Assembly)
        {
            foreach (var part in feature.Systems.SelectMany(part => Walk(part, depth + 1)))
            {
                yield return part;
            }
        }
    }

    public void Run(Feature systems)
    {
        frame = systems;
        frames++;
        Measure(systems);
    }

    /// <summary>A line for each system: its mean and its longest time in microseconds.</summary>
    public void Write(TextWriter output)
    {
        output.WriteLine($"{"mean",8} {"longest",8}  microseconds in {frames} frames");
        foreach (var (depth, system) in frame is null ? [] : Walk(frame))
        {
            var type = system.GetType();
            var mean = Microseconds(ticks.GetValueOrDefault(type)) / frames;
            output.WriteLine(string.Create(
                CultureInfo.InvariantCulture, $"{mean,8:0.0} {Microseconds(longest.GetValueOrDefault(type)),8:0}  {new string(' ', 2 * depth)}{type.Name}"));
        }
    }

    private static double Microseconds(long ticks) => ticks * 1e6 / Stopwatch.Frequency;

    private void Measure(IExecuteSystem system)
    {
        var start = Stopwatch.GetTimestamp();
        if (system is Feature feature && feature.GetType().Assembly == typeof(GameSystems).Assembly)
        {
            foreach (var part in feature.ExecuteSystems)
            {
                Measure(part);
            }
        }
        else
        {
            system.Execute();
        }

        var (type, time) = (system.GetType(), Stopwatch.GetTimestamp() - start);
        ticks[type] = ticks.GetValueOrDefault(type) + time;
        longest[type] = Math.Max(longest.GetValueOrDefault(type), time);
    }
}
