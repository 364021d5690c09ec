using Quorvel.Ecs;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Ends the VIP boost when its time is up, by a clock that the player cannot move.</summary>
public sealed class VIPBoostSystem(Contexts contexts) : IInitializeSystem, IExecuteSystem
{
    private const long SecondsPerDay = 86400;

    private static readonly LogWriter logger = QVLogger.GetLogWriter(typeof(VIPBoostSystem));

    private static bool isConnected;

    private readonly PlayerContext playerContext = contexts.player;

    /// <summary>Call it when the server was asked for the time: without an answer no boost ends.</summary>
    public static void UpdateConnection() => isConnected = GameServices.TimeService.IsConnected;

    /// <summary>Call it when the device's clock may have been moved: until the server has answered, no boost ends.</summary>
    public static void AwaitAnswer() => isConnected = false;

    /// <summary>Starts the boost; one that still runs becomes longer.</summary>
    public static void PurchaseVipBoost()
    {
        var player = Contexts.sharedInstance.player.PlayerData();
        var days = GeneralVariablesConfig.Instance.vipBoostDay;
        var now = GameServices.TimeService.GetServerTime();
        var seconds = days * SecondsPerDay;
        if (player.hasVIPBoost)
        {
            player.ReplaceVIPBoost(Math.Max(player.vIPBoost.expireDate, now) + seconds);
        }
        else
        {
            logger.Info($"serverTime :{now} boosTime :{seconds}  day {days}");
            player.AddVIPBoost(now + seconds);
        }

        GameServices.Data.SavePlayerData();
    }

    public void Initialize() => UpdateConnection();

    public void Execute()
    {
        if (isConnected && playerContext.playerDataEntity is { hasVIPBoost: true } player
            && GameServices.TimeService.GetServerTime() >= player.vIPBoost.expireDate)
        {
            player.RemoveVIPBoost();
        }
    }
}
