/*
 * Starts a routine that pings PingAddress once and then looks at the pending reply at each end of
 * frame until it succeeds or ten seconds of game time have passed. The outcome goes to the
 * callback and into static properties that hold the last finished check.
 */
using System.Collections;
using System.Net.NetworkInformation;
using Quorvel.Engine.Time;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Http;

/// <summary>Finds out whether the internet can be reached, by one ping of a public address.</summary>
public static class NetUtils
{
    private const float GiveUpAfterSeconds = 10f;

    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(NetUtils));
    private static readonly IQVTime qvTime = new QVTime();

    /// <summary>The address to ping. Without one nothing is sent and every check answers "disconnected".</summary>
    public static string? PingAddress { get; set; }

    public static bool Initialized { get; private set; }
    public static bool Connected { get; private set; }
    public static long LastCheckTimestamp { get; private set; }

    public static void CheckConnection(IRoutineController routineController, Action<bool>? statusCallback) =>
        routineController.Start(Check(statusCallback));

    private static IEnumerator Check(Action<bool>? statusCallback)
    {
        var start = qvTime.GetTimeSinceLevelLoad();
        using var ping = new Ping();
        // Sent once and never repeated: a ping that fails early is not told apart from one still
        // pending, so the loop runs on to the time limit.
        var reply = string.IsNullOrEmpty(PingAddress) ? null : ping.SendPingAsync(PingAddress);
        bool isConnected;
        do
        {
            yield return Wait.EndOfFrame;
            isConnected = reply is { IsCompletedSuccessfully: true, Result.Status: IPStatus.Success };
        }
        while (reply is not null && !isConnected && qvTime.GetTimeSinceLevelLoad() - start <= GiveUpAfterSeconds);

        logger.Info("Client connection status: " + (isConnected ? "CONNECTED!" : "DISCONNECTED!"));
        // The callback comes before the properties are set, so inside it Connected still shows the
        // check before.
        statusCallback?.Invoke(isConnected);
        Initialized = true;
        Connected = isConnected;
        LastCheckTimestamp = TimeUtils.GetEpochTimestamp();
    }
}
