/*
 * Builds the highlights anew whenever the selection, a possible merge, a camp object or a
 * destruction changes. The old ones are all removed first, so that none outlives its reason.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Makes the objects stand out that are like the selected one.</summary>
public sealed class HighlightObjectsSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(
        contexts.game,
        GameMatcher.SelectedCampObject.AddedOrRemoved(),
        GameMatcher.PossibleMerge.AddedOrRemoved(),
        GameMatcher.CampObject.AddedOrRemoved(),
        GameMatcher.Destroyed.Added())
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> highlighted = contexts.game.GetGroup(GameMatcher.Highlight);

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in highlighted)
        {
            entity.RemoveHighlight();
        }

        if (gameContext.selectedCampObjectEntity is not { hasId: true } selected)
        {
            return;
        }

        // An object with nothing to merge into is highlighted alone, without the others of its
        // kind.
        if (!MergeRules.CanMerge(selected))
        {
            selected.AddHighlight(HighlightType.Interactable);
            return;
        }

        foreach (var entity in gameContext.GetEntitiesWithId(selected.id.value))
        {
            // The selected object and those marked for a merge get Interactable, the rest of the
            // kind Normal.
            entity.AddHighlight(entity.hasPossibleMerge || entity == selected ? HighlightType.Interactable : HighlightType.Normal);
        }
    }
}
