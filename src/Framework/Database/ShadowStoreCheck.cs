using Quorvel.Framework.Core;

namespace Quorvel.Framework.Database;

/// <summary>
/// Compares each answer of the key-value store with what the back-ends on trial hold, and reports the
/// first difference of a key as a framework event.
/// </summary>
internal sealed class ShadowStoreCheck(
    IDataStoreAdapterFuture[] futureAdapters, Action<string, IDataStoreAdapter, Exception> warn)
{
    private readonly HashSet<object> dataInconsistencyLock = [];

    public void Compare<T>(object key, T value, PersistencyService.DataInconsistencyDelegate agrees)
    {
        foreach (var store in futureAdapters)
        {
            try
            {
                if (!agrees(store) && dataInconsistencyLock.Add(key))
                {
                    SendAdapterFailureEvent(key, value, store);
                }
            }
            catch (Exception exception)
            {
                warn("reading", store, exception);
            }
        }
    }

    /// <summary>Numbers lose their last digits on the way through a text.</summary>
    public static bool Agree<T>(T a, T b) => a is float x && b is float y
        ? MathF.Abs(x - y) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(x), MathF.Abs(y)), 8 * float.Epsilon)
        : EqualityComparer<T>.Default.Equals(a, b);

    private static void SendAdapterFailureEvent<T>(object key, T value, IDataStoreAdapterFuture store)
    {
        var payload = new Dictionary<string, object>
        {
            ["adapter"] = store.Name,
            ["storage_key"] = key.ToString() ?? "",
            ["actual_data"] = value?.ToString() ?? "NULL",
            ["actual_data_type"] = typeof(T).Name,
        };
        store.FillPayloadForKey(key, payload);
        EventDispatcher.DispatchEvent(PersistencyServiceConsts.ADAPTER_FAILURE_EVENT, payload);
    }
}
