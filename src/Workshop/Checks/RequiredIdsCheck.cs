/*
 * Makes sure that ids and components which must be there whatever else the data holds are present.
 * Need tests fixed ids for one kind of component; the two tests at the end of Run count rows
 * instead, since there the id does not matter.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>The game asks for these by name.</summary>
internal sealed class RequiredIdsCheck : ICheck
{
    public void Run(Content content)
    {
        Need<PlayerLevelConfig>(content, "player_level_config");
        Need<DeadTileConfig>(content, "dead_tile_config");
        Need<FogAreaConfig>(content, "fog_area_config");
        Need<ShopCategory>(content, "shop_data");
        Need<IAPConfig>(content, Constants.Shop.VIP_BOOST);
        Need<PrefabComponent>(content, "bubble");
        Need<CurrencyConfigComponent>(
            content, Constants.Currencies.GEM, Constants.Currencies.GOLD, Constants.Currencies.ENERGY, Constants.Currencies.UPGRADE_POINT);
        // The guards are those that a newly made LevelDifficultyConfig has by default, so changing
        // that default also changes which enemies are demanded here.
        Need<EnemyConfig>(content, [.. new LevelDifficultyConfig().Guards.Select(guard => guard.Id)]);
        Need<LevelDifficultyConfig>(content, "tutorial_level");
        if (content.All<GeneralVariablesConfig>().Count() != 1)
        {
            content.Report("General: Exactly one id must have a GeneralVariablesConfig.");
        }

        if (!content.All<DailyLevelGoalConfigComponent>().Any())
        {
            content.Report("DailyLevelGoals: There must be at least one tier.");
        }
    }

    private static void Need<T>(Content content, params string[] ids) where T : class, IComponent
    {
        foreach (var id in ids)
        {
            // An id that exists without this component is reported as well, which is why the
            // message names both.
            if (!content.Has<T>(id))
            {
                content.Report($"'{id}' with a {Content.NameOf(typeof(T))} is missing.");
            }
        }
    }
}
