/*
 * Gathers fault texts from log records and from direct calls to Add, in the order they arrive, and
 * takes one lock around each access so that several threads may log and read.
 */
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Remembers every fault that the game logs.</summary>
public sealed class FaultCounter : IPlugin
{
    private readonly Lock syncLock = new();
    private readonly List<string> faults = [];

    public int Count
    {
        get
        {
            lock (syncLock)
            {
                return faults.Count;
            }
        }
    }

    /// <summary>Null while there is none.</summary>
    public string? First
    {
        get
        {
            lock (syncLock)
            {
                return faults.FirstOrDefault();
            }
        }
    }

    public void Add(string fault)
    {
        lock (syncLock)
        {
            faults.Add(fault);
        }
    }

    public void Write(LogFormatter record)
    {
        // A record of any other level leaves the list as it is.
        if (record.logLevel is LogLevel.Critical or LogLevel.Fatal)
        {
            Add(record.BuildPlainMessage());
        }
    }
}
