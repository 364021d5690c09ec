using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Every outpost as the player sees it first: as a whole, with whoever waits there. No two should look alike.</summary>
internal static class OutpostGallery
{
    public static void Register()
    {
        Contexts.sharedInstance = new Contexts();
        DataService.LoadGameDataAtOnce();
        foreach (var zone in ConfigManager.GetConfigEntities(ConfigMatcher.LevelsConfig).Select(static config => config.levelsConfig))
        {
            for (var i = 0; i < zone.levelIds.Length; i++)
            {
                var index = i;
                Gallery.Add("outpost/" + zone.levelIds[i], stage => Enter(stage, zone.zoneIndex, index), afterSeconds: .5f);
            }
        }
    }

    private static void Enter(Stage stage, int zone, int index) => new LevelArena(new ShadeforgeGame(), stage).Enter(zone, index, points: 0, seed: 1);
}
