namespace Quorvel.Shadeforge;

/// <summary>Each of the drone's six skills stands in the data once, and whoever pays for a level of it notices.</summary>
internal sealed class DroneUpgradeCheck : ICheck
{
    /// <summary>What a level must change before anybody notices. The less noise the better.</summary>
    private static readonly Dictionary<string, float> steps = new()
    {
        [Constants.DroneStat.HEALTH] = Constants.Level.ENEMY_DAMAGE,
        [Constants.DroneStat.SHIELD] = Constants.Level.ENEMY_DAMAGE,
        [Constants.DroneStat.SPEED] = .3f,
        [Constants.DroneStat.DODGE] = .1f,
        [Constants.DroneStat.RADAR] = 3,
        [Constants.DroneStat.ALERT_RADIUS] = -1,
    };

    public void Run(Content content)
    {
        Row<DroneUpgradeConfigComponent>[] rows = [.. content.All<DroneUpgradeConfigComponent>()];
        foreach (var skill in steps.Keys)
        {
            if (rows.Count(row => row.Value.type == skill) != 1)
            {
                content.Report($"DroneUpgrades: There must be one upgrade of the type '{skill}'.");
            }
        }

        foreach (var row in rows)
        {
            Check(content, row);
        }
    }

    private static void Check(Content content, Row<DroneUpgradeConfigComponent> row)
    {
        var upgrade = row.Value;
        if (!steps.TryGetValue(upgrade.type ?? "", out var least))
        {
            content.Report(row, "type", $"There is no skill '{upgrade.type}'.");
            return;
        }

        if (upgrade.maxLevel < 2 || upgrade.upgradeBaseCost < 1)
        {
            content.Report(row, "maxLevel", "There must be an upgrade, and it must cost something.");
            return;
        }

        var step = (upgrade.maxValue - upgrade.baseValue) / (upgrade.maxLevel - 1);
        if (MathF.Round(step / least, 3) < 1)
        {
            content.Report(row, "maxValue", FormattableString.Invariant($"A level changes it by {step:0.###}, and nobody notices less than {least}."));
        }

        // A shot takes a whole point, even of half a one.
        if (upgrade.type is Constants.DroneStat.HEALTH or Constants.DroneStat.SHIELD
            && (upgrade.baseValue < least || upgrade.baseValue % least != 0 || step % least != 0))
        {
            content.Report(row, "baseValue", "Each level must stop a whole number of shots.");
        }
    }
}
