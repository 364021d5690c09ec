namespace Quorvel.Framework.Http;

/// <summary>The door through which every web call leaves the program.</summary>
public static class WebAccess
{
    private static CancellationTokenSource end = new();

    /// <summary>Breaks off every call that is under way. Later ones fail as without a connection.</summary>
    public static void Close() => end.Cancel();

    /// <summary>For a game that starts anew in the same process.</summary>
    public static void Open()
    {
        if (end.IsCancellationRequested)
        {
            end = new CancellationTokenSource();
        }
    }

    internal static CancellationTokenSource Limit(CancellationToken caller) => CancellationTokenSource.CreateLinkedTokenSource(caller, end.Token);
}
