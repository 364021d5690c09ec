using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>With the second minion all begin to choose their work alone, once in a game. Who does not like it finds the switch in the settings.</summary>
public sealed class OfferAutoHarvestSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Position).NoneOf(GameMatcher.DeadObject))
{
    /// <summary>Kept in saved games among the features that are open.</summary>
    public const string Feature = "AutoHarvest";

    private const int Helpers = 2;

    private readonly PlayerContext playerContext = contexts.player;

    private readonly Group<GameEntity> minions =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Harvester).NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed));

    protected override void Execute(List<GameEntity> entities)
    {
        if (minions.Count < Helpers || playerContext.playerDataEntity is not { hasUnlockedFeatures: true } player || player.unlockedFeatures.features.Contains(Feature))
        {
            return;
        }

        player.unlockedFeatures.features.Add(Feature);
        if (!player.isAutoMinions)
        {
            player.isAutoMinions = true;
            NewsBanner.Show(NewDiscoveryPopup.Id, ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(entities[0])), "Two of them!", "Now they pick alone.");
        }
    }
}
