/*
 * A press moves the SelectedCampObject component to the object under the finger, at first with the
 * value false. OnUp replaces it with true, but only when this same press changed the selection.
 * The field isSelectionChanged carries that from OnDown to OnUp.
 */
namespace Quorvel.Shadeforge;

/// <summary>Selects the camp object that is pressed; a press beside all objects selects none.</summary>
public sealed class SelectInputSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    private bool isSelectionChanged;

    protected override bool Filter => !inputContext.hasInputTapDisabled;

    protected override void OnDown(InputEntity entity)
    {
        var found = GetObject(entity.WorldPoint(), Touchable.IsTappable, Touchable.Radius);
        var selected = gameContext.selectedCampObjectEntity;
        // Also holds when both are null; an object that is no camp object leaves the old selection
        // alone.
        if (found == selected || found is { isCampObject: false })
        {
            return;
        }

        selected?.RemoveSelectedCampObject();
        if (found is null)
        {
            return;
        }

        found.AddSelectedCampObject(false);
        isSelectionChanged = true;
    }

    protected override void OnUp(InputEntity entity)
    {
        if (isSelectionChanged && gameContext.hasSelectedCampObject)
        {
            gameContext.ReplaceSelectedCampObject(true);
        }

        isSelectionChanged = false;
    }
}
