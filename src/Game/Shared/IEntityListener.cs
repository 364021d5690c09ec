using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>
/// A part of a view that hears of changes of the shown entity; of which ones, its listener interfaces say. It registers
/// before the view is shown, and need not write anything for it.
/// </summary>
public interface IEntityListener
{
    void RegisterListeners(Entity entity) => entity.AddListeners(this);

    void UnregisterListeners(Entity entity) => entity.RemoveListeners(this);
}
