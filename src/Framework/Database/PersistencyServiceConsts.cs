/*
 * Holds the SDK version and the event name ShadowStoreCheck dispatches under.
 */
namespace Quorvel.Framework.Database;

public static class PersistencyServiceConsts
{
    public const string SDK_VERSION = "3.6.2";
    public const string ADAPTER_FAILURE_EVENT = "adapter_failure_event";
}
