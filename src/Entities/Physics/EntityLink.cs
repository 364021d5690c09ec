using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Ties a scene object to the entity it shows, so that what is hit there leads to the entity. Empty while it shows none.</summary>
public sealed class EntityLink : SceneComponent
{
    public Entity? Entity { get; set; }

    protected override void OnReset() => Entity = null;
}
