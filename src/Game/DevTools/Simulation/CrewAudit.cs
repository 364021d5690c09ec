namespace Quorvel.Shadeforge;

/// <summary>Each minion works, tires, sleeps and works again: finds those for which that has come to an end.</summary>
internal sealed class CrewAudit(GameContext game)
{
    private const float Patience = 180f;

    /// <summary>Since when a minion has been neither asleep nor fit for work.</summary>
    private readonly Dictionary<GameEntity, float> stuckSince = [];

    /// <summary>The first minion that is stuck, or null. Call it every few seconds.</summary>
    public string? FindFault(float time)
    {
        var hasHome = game.GetGroup(GameMatcher.Home.NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed)).Count > 0;
        foreach (var minion in game.GetGroup(GameMatcher.Harvester))
        {
            var isStuck = minion is { hasSleeping: false, hasBubbled: false }
                && (!minion.isAvailable || (hasHome && minion.harvester.currentStamina <= 0));
            if (!isStuck)
            {
                stuckSince.Remove(minion);
            }
            else if (!stuckSince.TryGetValue(minion, out var since))
            {
                stuckSince.Add(minion, time);
            }
            else if (time - since > Patience)
            {
                return $"{minion.id.value} ({minion.creationIndex}) neither works nor sleeps: available {minion.isAvailable}, stamina "
                    + $"{minion.harvester.currentStamina}, target {minion.hasHarvestTarget}, load {minion.hasCarrying}, home {minion.hasGoToHome}";
            }
        }

        return null;
    }
}
