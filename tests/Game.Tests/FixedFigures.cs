/*
 * Overwrites chosen figures in the loaded game data with constants, so that expected results in
 * tests stay the same when the game is tuned. Set changes the config entities in place and must
 * run after the data is loaded and before a test reads them.
 */
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests;

/// <summary>The figures that tests count with. Those of the game are tuned again and again, and no test should have to follow.</summary>
internal static class FixedFigures
{
    /// <summary>
    /// Open to tests, so that they can count with the same points that Set writes. It has four
    /// entries, like the list of required XP.
    /// </summary>
    public static readonly int[] UpgradePoints = [3, 3, 4, 4];

    public static void Set()
    {
        var general = GeneralVariablesConfig.Instance;
        (general.energyRefillDuration, general.energyRefillCost, general.energyRefillAmount) = (480, 10, 5);
        (general.minionBellRefillCost, general.generatorDiamondsPerSecond, general.generatorMinimumFinishCost) = (1, .05f, 1);

        var levels = Of("player_level_config").playerLevelConfig;
        (levels.requiredXP, levels.upgradePoint) = ([8, 25, 55, 100], UpgradePoints);

        foreach (var (id, xp) in (ReadOnlySpan<(string, int)>)[("tree_1", 1), ("tree_2", 3), ("tree_3", 10)])
        {
            Of(id).mergeConfig.xp = xp;
        }

        // Each entry is id, price and increase; the coin jar's 0 keeps its price level.
        foreach (var (id, price, increase) in (ReadOnlySpan<(string, int, int)>)[("minion_egg", 80, 15), ("bench", 150, 60), ("coin_jar", 8, 0)])
        {
            (Of(id).objectConfig.buyCost, Of(id).objectConfig.buyCostIncrease) = (price, increase);
        }

        foreach (var (id, stamina) in (ReadOnlySpan<(string, int)>)[("minion_1", 4), ("minion_2", 13), ("hog_1", 8)])
        {
            Of(id).harvesterConfig.stamina = stamina;
        }

        Of("tree_1").objectConfig.sellCost = 1;
        Of("burrow").homeConfig.rechargeTime = 45;
        foreach (var upgrade in ConfigManager.GetConfigEntities(ConfigMatcher.DroneUpgradeConfig))
        {
            upgrade.droneUpgradeConfig.upgradeBaseCost = 2;
        }
    }

    /// <summary>
    /// An unknown id gives null and fails at its first use in Set.
    /// </summary>
    private static ConfigEntity Of(string id) => ConfigManager.GetConfigEntity(id)!;
}
