using Quorvel.Engine;

namespace Quorvel.Framework.Core;

public static class ThreadUtils
{
    /// <summary>
    /// Starts the framework's own kind of thread. It keeps the program alive, so its work must end when the game quits.
    /// A fault ends the work, not the program.
    /// </summary>
    public static Thread runOnThread(Action callback)
    {
        var thread = new Thread(() =>
        {
            try
            {
                callback();
            }
            catch (Exception ex)
            {
                EngineLog.Error("A worker thread ended with a fault", ex);
            }
        });
        thread.Start();
        return thread;
    }
}
