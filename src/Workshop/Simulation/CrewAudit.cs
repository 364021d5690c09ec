namespace Quorvel.Shadeforge;

/// <summary>Each minion works, tires, sleeps and works again: finds those for which that has come to an end.</summary>
internal sealed class CrewAudit(GameContext game)
{
    private const float Patience = 180f;

    /// <summary>What a minion was last seen at that is neither sleep nor readiness, and since when.</summary>
    private readonly Dictionary<GameEntity, (string Deed, float Since)> deeds = [];

    /// <summary>The first minion that is stuck, or null. Call it every few seconds.</summary>
    public string? FindFault(float time)
    {
        var hasHome = game.GetGroup(GameMatcher.Home.NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed, GameMatcher.Bubbled)).Count > 0;
        foreach (var minion in game.GetGroup(GameMatcher.Harvester))
        {
            var isBusy = minion is { hasSleeping: false, hasBubbled: false }
                && (!minion.isAvailable || (hasHome && minion.harvester.currentStamina <= 0));
            if (!isBusy)
            {
                deeds.Remove(minion);
                continue;
            }

            var deed = $"available {minion.isAvailable}, stamina {minion.harvester.currentStamina}, target {minion.hasHarvestTarget}, "
                + $"load {minion.hasCarrying}, home {minion.hasGoToHome}";
            if (!deeds.TryGetValue(minion, out var last) || last.Deed != deed)
            {
                deeds[minion] = (deed, time);
            }
            else if (time - last.Since > Patience)
            {
                return $"{minion.id.value} ({minion.creationIndex}) neither works nor sleeps: {deed}";
            }
        }

        return null;
    }
}
