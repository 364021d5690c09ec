using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>A part of a view that hears of changes of the shown entity. It registers before the view is shown.</summary>
public interface IEntityListener
{
    void RegisterListeners(Entity entity);

    void UnregisterListeners(Entity entity);
}
