/*
 * Collects entities as they become living camp objects and in Execute gives each the pieces of
 * interface that its components call for. AssignUi only lists them in the entity's ContextUI
 * component; ContextUISystem shows them. Initialize makes the collector, so it has to run before
 * Execute and TearDown.
 */
using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Gives living camp objects the interface of their kind.</summary>
public sealed class CampObjectUISystem(Contexts contexts) : IInitializeSystem, IExecuteSystem, ITearDownSystem
{
    /// <summary>How far above a generator's own place its interface hangs.</summary>
    public const float GeneratorHeight = .75f;

    /// <summary>
    /// AssignUi keeps only X and Y of an offset, in units of the world.
    /// </summary>
    private static readonly (int Component, Data Ui)[] uiIds =
    [
        (GameComponentsLookup.Home, new Data(HomeContextUI.Path, Vector3.Zero)),
        (GameComponentsLookup.Generator, new Data(GeneratorContextUI.Path, new Vector3(0, GeneratorHeight, 0))),
        (GameComponentsLookup.Harvestable, new Data(HarvestingContextUI.Path, Vector3.Zero)),
    ];

    private readonly GameContext gameContext = contexts.game;
    private Collector<GameEntity> campObjectGroup = null!;

    public void Initialize() => campObjectGroup =
        gameContext.CreateCollector(GameMatcher.AllOf(GameMatcher.CampObject).NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed).Added());

    public void Execute()
    {
        foreach (var entity in campObjectGroup.TakeAll())
        {
            // An entity may have died or been destroyed between being collected and this call, so
            // its state is checked again.
            if (entity is { isCampObject: true, isDeadObject: false, isDestroyed: false })
            {
                Assign(entity);
            }
        }
    }

    public void TearDown() => campObjectGroup.Stop();

    private static void Assign(GameEntity entity)
    {
        // The loop doesn't stop at the first match: an entity with both Generator and Harvestable
        // gets two pieces, and one with none of the three gets nothing.
        foreach (var (component, ui) in uiIds)
        {
            if (entity.HasComponent(component))
            {
                entity.AssignUi(ui.path, ui.offset);
            }
        }
    }

    private readonly record struct Data(string path, Vector3 offset);
}
