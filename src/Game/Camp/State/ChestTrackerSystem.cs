using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Reports each chest that the player gets: a new one on living ground, and one whose ground was healed.</summary>
public sealed class ChestTrackerSystem(Contexts contexts) : IInitializeSystem, IExecuteSystem, ITearDownSystem
{
    private Collector<GameEntity> created = null!;
    private Collector<GameEntity> revived = null!;

    public void Initialize()
    {
        created = contexts.game.CreateCollector(
            GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.NewObject).NoneOf(GameMatcher.DeadObject).Added());
        revived = contexts.game.CreateCollector(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.DeadObject).Removed());
    }

    public void Execute()
    {
        Report(created);
        Report(revived);
    }

    public void TearDown()
    {
        created.Stop();
        revived.Stop();
    }

    private static void Report(Collector<GameEntity> collector)
    {
        foreach (var entity in collector.TakeAll())
        {
            // A dead object that was destroyed has left the set of dead ones too.
            if (entity is { isEnabled: true, isDestroyed: false, isDeadObject: false, hasId: true } && IsChest(entity))
            {
                AnalyticsUtils.SendChestEvent("get", entity);
            }
        }
    }

    private static bool IsChest(GameEntity entity) =>
        ConfigManager.GetConfigEntity(entity) is { hasObjectActionConfig: true } config && config.HasTag("Chest");
}
