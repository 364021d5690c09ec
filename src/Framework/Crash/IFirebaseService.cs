using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Crash;

public enum FirebaseEventType
{
    Initialized = 0,
    InitializationError = 1,
}

/// <summary>Brings up the crash reporter and tells its listeners when it is ready.</summary>
public interface IFirebaseService : IService, IListenable<FirebaseEventType>
{
    /// <summary>Null until it is ready.</summary>
    ICrashReporter? FirebaseApp { get; }
}
