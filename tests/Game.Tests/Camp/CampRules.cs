using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Camp;

internal static class CampRules
{
    public static void Check(CampGame game) => Assert.Null(CampAudit.FindFault(game.Context));

    /// <summary>In objects of the first kind of its chain: merging does not change the sum. Bubbles are worth nothing.</summary>
    public static int Worth(GameEntity entity) => entity.id.value == "bubble" ? 0 : Worth(entity.id.value);

    /// <summary>The least power that opens the land.</summary>
    public static int PowerFor(int land)
    {
        var config = ConfigManager.GetConfigEntity("fog_area_config")!.fogAreaConfig;
        return config.requiredPower[Array.IndexOf(config.index, land)];
    }

    private static int Worth(string id)
    {
        var previous = ConfigManager.GetConfigEntities(ConfigMatcher.MergeConfig).FirstOrDefault(config => config.mergeConfig.next == id);
        return previous == null ? 1 : 3 * Worth(previous.id.value);
    }
}
