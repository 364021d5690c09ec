namespace Quorvel.Shadeforge;

internal static class BadgeExtensions
{
    /// <summary>The counters of the badges, by badge id. Change them in place, then announce.</summary>
    public static Dictionary<string, int> GetBadges(this GameContext game)
    {
        if (!game.hasInGameNotification)
        {
            game.SetInGameNotification([]);
        }

        return game.inGameNotification.notifications;
    }

    public static void AnnounceBadges(this GameContext game) => game.ReplaceInGameNotification(game.GetBadges());
}
