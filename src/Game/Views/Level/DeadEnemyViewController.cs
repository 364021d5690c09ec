/*
 * Shows a fallen guard by putting his skin under the node, setting it dead and playing one effect
 * over it.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A guard who was switched off, in the skin that he had.</summary>
public sealed class DeadEnemyViewController(ClipPlayer deadFxAnimation) : BaseViewController
{
    private SceneNode? go;

    public string DeadFxAnimationName { get; init; } = "Dead_fx";

    public override void Show(Entity entity)
    {
        base.Show(entity);
        go = Skins.Put(gameEntity!.deadEnemy.prefab, Node);
        go.Get<IEnemyAnimationController>()!.SetDead();
        deadFxAnimation.Play(DeadFxAnimationName);
    }

    public override void ResetView()
    {
        base.ResetView();
        // The skin goes back for reuse, so the reference is dropped as well and this view cannot
        // touch it later.
        SceneObjectPool.Instance.PoolObject(go);
        go = null;
    }
}
