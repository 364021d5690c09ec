using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Crash;

/// <summary>Keeps the crash reports in a file of the given folder, so it is ready as soon as it has started.</summary>
public sealed class FirebaseService(string folder) : AbstractService, IFirebaseService
{
    public const string FileName = "crash.log";

    public ICrashReporter? FirebaseApp { get; private set; }

    public EventBroadcaster<FirebaseEventType> Broadcaster { get; } = new();

    public void Wake()
    {
    }

    public void Start()
    {
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            logger.Critical("Could not resolve all Firebase dependencies: " + exception.Message);
            Broadcaster.FireListeners(FirebaseEventType.InitializationError, new FirebaseInitializationErrorEvent(exception.Message));
            return;
        }

        FirebaseApp = new FileCrashReporter(new RollingFile(Path.Combine(folder, FileName)));
        Broadcaster.FireListeners(FirebaseEventType.Initialized, new FirebaseInitializedEvent(FirebaseApp));
    }

    public void Destroy()
    {
    }
}
