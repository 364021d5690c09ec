namespace Quorvel.Shadeforge;

/// <summary>How far a player has come, in one line, to be compared with what the numbers were made for.</summary>
internal static class CampReport
{
    public static string Progress()
    {
        var (game, player, wallet) = (Contexts.sharedInstance.game, Contexts.sharedInstance.player.PlayerData(), GameServices.Wallet);
        var living = game.GetGroup(GameMatcher.Tile.NoneOf(GameMatcher.DeadTile, GameMatcher.LockedTile)).Count;
        return $"power {player.power.point}, {living} living cells, {game.GetGroup(GameMatcher.Empty).Count} free, "
            + $"{game.GetGroup(GameMatcher.Harvester).Count} minions, {player.metrics.data.completedLevelCount} levels won, "
            + $"player level {player.playerLevel.value}, {wallet.GetCurrency(Constants.Currencies.GOLD)} gold, {wallet.GetCurrency(Constants.Currencies.GEM)} gems";
    }

    /// <summary>What lives there, counted by kind.</summary>
    public static string Objects() => string.Join(", ", Contexts.sharedInstance.game.GetGroup(GameMatcher.CampObject.NoneOf(GameMatcher.DeadObject))
        .Where(static entity => entity.hasId).CountBy(static entity => entity.id.value).OrderBy(static kind => kind.Key)
        .Select(static kind => $"{kind.Value} {kind.Key}"));
}
