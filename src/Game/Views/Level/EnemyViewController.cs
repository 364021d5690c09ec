using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A guard with what he sees, in the skin that his entity names.</summary>
public sealed class EnemyViewController : BaseViewController, IStepped
{
    private IEnemyAnimationController? animationController;
    private SceneNode? asset;
    private GuardMood? mood;

    public required FieldOfViewVisualization Fov { get; init; }

    /// <summary>Stands over his head.</summary>
    public required SpriteRenderer Mark { get; init; }

    /// <summary>All of him that is seen, but for his sight.</summary>
    public required SceneNode Figure { get; init; }

    /// <summary>What stops the drone at the door that some carry.</summary>
    public required SceneNode Shield { get; init; }

    public required SceneNode Door { get; init; }

    /// <summary>The waves of a radio.</summary>
    public required ClipPlayer Call { get; init; }

    public required Footsteps Steps { get; init; }

    public override void Show(Entity entity)
    {
        base.Show(entity);
        asset = Skins.Put(gameEntity!.enemy.prefab, Figure);
        animationController = asset.Get<IEnemyAnimationController>();
        animationController?.Show(gameEntity);
        Fov.Initialize(gameEntity);
        Shield.Get<EntityLink>()!.Entity = entity;
        Shield.Active = Door.Active = gameEntity.isShield;
        Steps.Pitch = gameEntity.isShield ? .75f : gameEntity.isRadio ? 1.3f : gameEntity.isHealer ? 1.15f : 1f;
        Step();
        if (gameEntity.isRevivedEnemy)
        {
            GameServices.Entity.CreateAnimationFX("HealFX", gameEntity.position.value.Flat());
        }
    }

    public override void ResetView()
    {
        animationController?.Hide();
        SceneObjectPool.Instance.PoolObject(asset);
        (animationController, asset, mood) = (null, null, null);
        base.ResetView();
    }

    /// <summary>Not every change of state tells its listeners, so it looks by itself.</summary>
    public void Step()
    {
        if (gameEntity is not { isEnabled: true } || GuardMood.Of(gameEntity) is var now && now == mood)
        {
            return;
        }

        mood = now;
        Fov.ChangeColor(now.Sight);
        Mark.Sprite = now.Mark;
        if (gameEntity is { isEnemyAttackState: true, isRadio: true })
        {
            Call.Node.Active = true;
            Call.Play("Call");
        }
    }
}
