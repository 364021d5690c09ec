using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A cell of a level's floor, or something that stands on it. Its entity's id is the path of its looks.</summary>
public sealed class LevelTileViewController : BaseViewController
{
    private SceneNode? obj;
    private ObstacleParallaxController? parallax;

    public override void Show(Entity entity)
    {
        base.Show(entity);
        obj = Skins.Put(gameEntity!.id.value, Node);
        parallax = obj.Get<ObstacleParallaxController>();
        parallax?.RegisterListeners(gameEntity);
        if (gameEntity.hasLevelTile)
        {
            obj.Get<AdjacentTile>()?.UpdateTile(gameEntity.levelTile.adjacents);
        }
    }

    public override void ResetView()
    {
        parallax?.UnregisterListeners(gameEntity!);
        SceneObjectPool.Instance.PoolObject(obj);
        (obj, parallax) = (null, null);
        base.ResetView();
    }
}
