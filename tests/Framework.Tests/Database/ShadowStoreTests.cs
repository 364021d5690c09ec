/*
 * Checks that PersistencyService compares a second store with the main one, answers from the main
 * one and reports a difference a single time. Shadow passes its calls to an adapter with settings
 * of its own, so the test can change that copy without the service knowing. Reports arrive through
 * the global EventDispatcher and are collected in a list.
 */
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Tests.Database;

public sealed class ShadowStoreTests
{
    [Fact]
    public void ADifferenceIsReportedOnce()
    {
        var shadow = new Shadow();
        var service = new PersistencyService(new DevicePrefsAdapter(new StoredSettings()), shadow);
        new ServiceDecorator(service).Wake();
        var reports = new List<IReadOnlyDictionary<string, object>>();
        var listener = EventDispatcher.AddEventListener(PersistencyServiceConsts.ADAPTER_FAILURE_EVENT, (_, payload) => reports.Add(payload!))!;
        try
        {
            // The service writes to both stores, so the following read finds them equal and no
            // report is sent.
            service.SetString("mail", "mole@grove");
            Assert.Equal("mole@grove", service.GetString("mail"));
            Assert.Empty(reports);

            // Writing to the inner adapter goes round the service, so only the shadow now holds
            // "bat@grove".
            shadow.Adapter.SetString("mail", "bat@grove");
            Assert.Equal("mole@grove", service.GetString("mail"));
            service.GetString("mail");
            // Two reads met the same difference, and Single fails on no report as well as on two.
            // The report names the shadow store and carries the main store's value as actual_data.
            var report = Assert.Single(reports);
            Assert.Equal(("Shadow", "mail", "mole@grove"), (report["adapter"], report["storage_key"], report["actual_data"]));
        }
        finally
        {
            // The dispatcher outlives the test, so the listener has to go even when an assertion
            // fails.
            EventDispatcher.RemoveEventListener(PersistencyServiceConsts.ADAPTER_FAILURE_EVENT, listener);
        }
    }

    private sealed class Shadow : IDataStoreAdapterFuture
    {
        /// <summary>
        /// Separate settings are essential: with shared ones both stores would read the same entry
        /// and could never differ.
        /// </summary>
        public DevicePrefsAdapter Adapter { get; } = new(new StoredSettings());
        public string Name => "Shadow";
        public EventBroadcaster<object> Broadcaster => Adapter.Broadcaster;

        public object? this[object key, object? defaultValue = null]
        {
            get => Adapter[key, defaultValue];
            set => Adapter[key] = value;
        }

        /// <summary>
        /// Gives a fixed text, since this store has no further details on a key; the test does not
        /// look at it.
        /// </summary>
        public void FillPayloadForKey(object forKey, Dictionary<string, object> payload) => payload["data"] = "N/A";
        /// <summary>
        /// From here on each call goes unchanged to Adapter, defaults and flush included, so
        /// differences come only from what the test writes there directly.
        /// </summary>
        public void SetFloat(object key, float valueToSet, bool flush) => Adapter.SetFloat(key, valueToSet, flush);
        public void SetLong(object key, long valueToSet, bool flush) => Adapter.SetLong(key, valueToSet, flush);
        public void SetInt(object key, int valueToSet, bool flush) => Adapter.SetInt(key, valueToSet, flush);
        public void SetString(object key, string? valueToSet, bool flush) => Adapter.SetString(key, valueToSet, flush);
        public void SetBool(object key, bool valueToSet, bool flush) => Adapter.SetBool(key, valueToSet, flush);
        public void Remove(object key) => Adapter.Remove(key);
        public void DeleteAll() => Adapter.DeleteAll();
        public object[] GetKeys() => Adapter.GetKeys();
        public void PersistData() => Adapter.PersistData();
        public bool HasKey(object key) => Adapter.HasKey(key);
        public float GetFloat(object key, float def) => Adapter.GetFloat(key, def);
        public long GetLong(object key, long def) => Adapter.GetLong(key, def);
        public int GetInt(object key, int def) => Adapter.GetInt(key, def);
        public string? GetString(object key, string? def) => Adapter.GetString(key, def);
        public bool GetBool(object key, bool def) => Adapter.GetBool(key, def);
    }
}
