namespace Quorvel.Shadeforge;

/// <summary>Each of the drone's six skills stands in the data once, and improving it helps.</summary>
internal sealed class DroneUpgradeCheck : ICheck
{
    private static readonly string[] skills =
    [
        Constants.DroneStat.HEALTH, Constants.DroneStat.SPEED, Constants.DroneStat.SHIELD, Constants.DroneStat.DODGE,
        Constants.DroneStat.RADAR, Constants.DroneStat.ALERT_RADIUS,
    ];

    public void Run(Content content)
    {
        Row<DroneUpgradeConfigComponent>[] rows = [.. content.All<DroneUpgradeConfigComponent>()];
        foreach (var skill in skills)
        {
            if (rows.Count(row => row.Value.type == skill) != 1)
            {
                content.Report($"DroneUpgrades: There must be one upgrade of the type '{skill}'.");
            }
        }

        foreach (var row in rows)
        {
            if (!skills.Contains(row.Value.type))
            {
                content.Report(row, "type", $"There is no skill '{row.Value.type}'.");
            }
            // The less noise the better.
            if (row.Value.type == Constants.DroneStat.ALERT_RADIUS ? row.Value.maxValue >= row.Value.baseValue : row.Value.maxValue <= row.Value.baseValue)
            {
                content.Report(row, "maxValue", "The last level must be better than the first.");
            }

            if (row.Value.type == Constants.DroneStat.SHIELD && row.Value.baseValue <= 0)
            {
                content.Report(row, "baseValue", "The shield must start above 0.");
            }

            if (row.Value.maxLevel < 2 || row.Value.upgradeBaseCost < 1)
            {
                content.Report(row, "maxLevel", "There must be an upgrade, and it must cost something.");
            }
        }
    }
}
