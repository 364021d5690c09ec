using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Crash;

public enum FirebaseEventType
{
    Initialized = 0,
    InitializationError = 1,
}

/// <summary>What the listeners get with the event.</summary>
public abstract record FirebaseEvent(FirebaseEventType EventType);

public sealed record FirebaseInitializedEvent(ICrashReporter App) : FirebaseEvent(FirebaseEventType.Initialized);

/// <summary>There will be no reporter.</summary>
public sealed record FirebaseInitializationErrorEvent(string DependencyStatus) : FirebaseEvent(FirebaseEventType.InitializationError);

/// <summary>Brings up the crash reporter and tells its listeners when it is ready.</summary>
public interface IFirebaseService : IService, IListenable<FirebaseEventType>
{
    /// <summary>Null until it is ready.</summary>
    ICrashReporter? FirebaseApp { get; }
}
