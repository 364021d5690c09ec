using Quorvel.Framework.Core;

namespace Quorvel.Framework.Analytics.Client;

/// <summary>A stretch of play. Whoever comes back within five minutes goes on with the same one.</summary>
public sealed class Session
{
    public const int IS_NEW_SESSION_AFTER_SECS = 300;

    private readonly DictionaryFile store;
    private readonly long index;
    private readonly long start;

    public Session(DictionaryFile store)
    {
        this.store = store;
        index = store.GetLong("lastSessionIndex");
        start = store.GetLong("lastSessionStartTime");
        if (!IsAdjacentSession() || start < 1)
        {
            index++;
            start = TimeUtils.GetTime();
            store.SetLong("lastSessionStartTime", start);
        }

        store.SetLong("lastSessionIndex", index);
        store.Write();
    }

    public long GetIndex() => index;

    public long GetSessionTime() => TimeUtils.GetTime() - start;

    public void EndSession()
    {
        store.SetLong("lastSessionEndTime", TimeUtils.GetTime());
        store.Write();
    }

    private bool IsAdjacentSession() => TimeUtils.GetTime() - store.GetLong("lastSessionEndTime") < IS_NEW_SESSION_AFTER_SECS;
}
