using System.Collections.Concurrent;

namespace Quorvel.Engine.Tests;

/// <summary>Collects what the engine logs while it is in use. The log is shared, so tests that need it must not run side by side.</summary>
public sealed class EngineLogCapture : IDisposable
{
    private readonly Action<EngineLog.Level, string, Exception?> previous = EngineLog.Sink;

    public EngineLogCapture() => EngineLog.Sink = (level, message, exception) => Lines.Enqueue((level, message, exception));

    public ConcurrentQueue<(EngineLog.Level Level, string Message, Exception? Exception)> Lines { get; } = [];

    public void Dispose() => EngineLog.Sink = previous;
}

[CollectionDefinition("Engine log", DisableParallelization = true)]
public sealed class EngineLogCollection;
