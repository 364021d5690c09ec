using Quorvel.Shadeforge;
using Quorvel.Shadeforge.Data;
using Quorvel.Shadeforge.DevTools;

namespace Quorvel.Game.Tests.Camp;

internal static class CampRules
{
    public static void Check(CampGame game) => Assert.Null(CampAudit.FindFault(game.Context));

    /// <summary>In objects of the first kind of its chain: merging does not change the sum. Bubbles are worth nothing.</summary>
    public static int Worth(GameEntity entity) => entity.id.value == "bubble" ? 0 : Worth(entity.id.value);

    private static int Worth(string id)
    {
        var previous = ConfigManager.GetConfigEntities(ConfigMatcher.MergeConfig).FirstOrDefault(config => config.mergeConfig.next == id);
        return previous == null ? 1 : 3 * Worth(previous.id.value);
    }
}
