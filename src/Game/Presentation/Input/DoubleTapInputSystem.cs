/*
 * Sets isDoubleTapped on the tappable entity that GetObject finds within Touchable.Radius; while
 * tapping is disabled, Filter drops the event.
 */
namespace Quorvel.Shadeforge;

/// <summary>Marks the object under a double tap.</summary>
public sealed class DoubleTapInputSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    protected override bool Filter => !inputContext.hasInputTapDisabled;

    protected override void OnDoubleTap(InputEntity entity)
    {
        if (GetObject(entity.WorldPoint(), Touchable.IsTappable, Touchable.Radius) is { } found)
        {
            found.isDoubleTapped = true;
        }
    }
}
