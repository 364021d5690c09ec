namespace Quorvel.Framework.Logger;

/// <summary>Keeps the enabled records for tests to look at.</summary>
public sealed class TestPlugin : IPlugin
{
    private readonly Lock syncLock = new();
    private readonly List<LogFormatter> stack = [];

    public void Write(LogFormatter record)
    {
        if (record.isEnabled)
        {
            lock (syncLock)
            {
                stack.Add(record);
            }
        }
    }

    /// <summary>The latest record, which stays; null when there is none.</summary>
    public LogFormatter? Pop()
    {
        lock (syncLock)
        {
            return stack.LastOrDefault();
        }
    }

    public void Clear()
    {
        lock (syncLock)
        {
            stack.Clear();
        }
    }
}
