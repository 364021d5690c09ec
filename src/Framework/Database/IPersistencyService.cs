using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Database;

/// <summary>
/// The typed key-value store for small settings. Reads come from memory and never fail: a key that
/// is absent, or held under another type, gives the default. Writes reach every back-end and notify
/// the listeners of the key. A key has the type of its last value.
/// </summary>
public interface IPersistencyService : IService, IWDataStore, IRDataStore, IListenable<object>
{
}
