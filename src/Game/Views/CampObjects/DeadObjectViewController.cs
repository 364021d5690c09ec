using System.Collections;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Greys a camp object out while it is dead. It wakes up with the ground below it.</summary>
public sealed class DeadObjectViewController : SceneComponent, IEntityListener, IDeadObjectListener, IDeadObjectRemovedListener
{
    private readonly DeadColor deadColor = new();
    private Routine? waking;

    public void Init(SceneNode graphics, bool isDead)
    {
        deadColor.Init(graphics);
        deadColor.SetColor(isDead);
    }

    public void UnregisterListeners(Entity entity)
    {
        entity.RemoveListeners(this);
        waking?.Stop();
        deadColor.SetColor(false);
        deadColor.Clear();
    }

    public void OnDeadObject(GameEntity entity)
    {
        waking?.Stop();
        deadColor.SetColor(true);
    }

    public void OnDeadObjectRemoved(GameEntity entity)
    {
        waking?.Stop();
        waking = Stage.Routines.Start(Wake(entity), Node);
    }

    protected override void OnReset() => waking = null;

    private IEnumerator Wake(GameEntity entity)
    {
        while (GroundBelow(entity) is { IsWaking: true })
        {
            yield return null;
        }

        deadColor.SetColor(false);
        Node.Get<CampObjectViewController>()!.Settle();
    }

    private static TileViewController? GroundBelow(GameEntity entity) =>
        entity.hasGridElement && CampBoard.Grid is { } grid && grid.Get(CampBoard.Tiles, entity.gridElement.position, out var tile) && tile.hasView
            ? tile.view.controller as TileViewController
            : null;
}
