using Quorvel.Framework.Core;

namespace Quorvel.Framework.Database;

/// <summary>A back-end of the key-value store.</summary>
public interface IDataStoreAdapter : IWDataStore, IRDataStore, IListenable<object>
{
    /// <summary>The value in whatever type it was written.</summary>
    object? this[object key, object? defaultValue = null] { get; set; }
}

/// <summary>
/// A back-end on trial: it is written like the others and never read from, only compared with what the
/// key-value store answers.
/// </summary>
public interface IDataStoreAdapterFuture : IDataStoreAdapter
{
    string Name { get; }

    /// <summary>Adds what this back-end knows about the key to the report of a difference.</summary>
    void FillPayloadForKey(object forKey, Dictionary<string, object> payload);
}

/// <summary>A back-end that can take over what another one holds.</summary>
public interface IDataStoreAdapterMigration
{
    void MigrateFrom(IDataStoreAdapter dataStoreAdapter, bool force);
}
