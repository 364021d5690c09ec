using Quorvel.Framework.Core;

namespace Quorvel.Framework.Analytics.Client;

/// <summary>A stretch of play. Whoever comes back within five minutes goes on with the same one.</summary>
public sealed class Session
{
    public const int IS_NEW_SESSION_AFTER_SECS = 300;

    private const string INDEX = "lastSessionIndex";
    private const string START = "lastSessionStartTime";
    private const string END = "lastSessionEndTime";

    private readonly DictionaryFile store;
    private readonly long index;
    private readonly long start;
    private long? end;

    public Session(DictionaryFile store)
    {
        this.store = store;
        index = store.GetLong(INDEX);
        start = store.GetLong(START);
        if (!IsAdjacentSession() || start < 1)
        {
            index++;
            start = TimeUtils.GetTime();
            store.SetLong(START, start);
        }

        store.SetLong(INDEX, index, flush: true);
    }

    public long GetIndex() => index;

    /// <summary>It stands still once the session has ended: what is told afterwards, as of a day that went by, is no play.</summary>
    public long GetSessionTime() => (end ?? TimeUtils.GetTime()) - start;

    public void EndSession(long time)
    {
        end = time;
        store.SetLong(END, time, flush: true);
    }

    public static void Forget(DictionaryFile store)
    {
        // Each is to be removed, whether or not the others are there.
        if (store.Remove(INDEX) | store.Remove(START) | store.Remove(END))
        {
            store.Write();
        }
    }

    private bool IsAdjacentSession() => TimeUtils.GetTime() - store.GetLong(END) < IS_NEW_SESSION_AFTER_SECS;
}
