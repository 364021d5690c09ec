/*
 * Puts the skin that the entity names below the view's node, then hands the entity to the parts
 * found on it. Parallax and animation controller may be missing, and there may be no flippers.
 * ResetView takes the listeners off before the skin goes back to the pool, and resets the base
 * last.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The moving parts of a drone's skin.</summary>
public interface IPlayerAnimationController
{
    void Show(GameEntity entity);

    void Hide();
}

/// <summary>The drone, in the skin that its entity names.</summary>
public sealed class PlayerViewController : BaseViewController
{
    private SceneNode? skinGo;
    private ObstacleParallaxController? parallax;
    private IPlayerAnimationController? animationController;
    private readonly List<SpriteFlipper> flippers = [];

    public override void Show(Entity entity)
    {
        base.Show(entity);
        skinGo = Skins.Put(gameEntity!.player.skin, Node);
        parallax = skinGo.Get<ObstacleParallaxController>();
        parallax?.RegisterListeners(gameEntity);
        animationController = skinGo.Get<IPlayerAnimationController>();
        animationController?.Show(gameEntity);
        skinGo.CollectInChildren(flippers);
        foreach (var flipper in flippers)
        {
            flipper.RegisterListeners(gameEntity);
        }
    }

    public override void ResetView()
    {
        // Only a drone without health leaves a wreck and smoke: at 0 both appear, at .5 neither
        // does.
        if (gameEntity!.health.value <= 0f)
        {
            GameServices.Entity.CreateAnimationFX("WreckFX", Node.WorldPosition.Flat());
            GameServices.Entity.CreateAnimationFX("SmokeFX", Node.WorldPosition.Flat());
        }

        parallax?.UnregisterListeners(gameEntity!);
        foreach (var flipper in flippers)
        {
            flipper.UnregisterListeners(gameEntity!);
        }

        // The list outlives the skin, so it must not keep flippers that now belong to a pooled
        // object.
        flippers.Clear();
        animationController?.Hide();
        SceneObjectPool.Instance.PoolObject(skinGo);
        (skinGo, parallax, animationController) = (null, null, null);
        base.ResetView();
    }
}
