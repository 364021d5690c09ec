/*
 * Drives the clips of a guard's skin from events on his entity. Show binds the skin to an entity
 * and registers for path and shot events, each of which picks a clip and its speed; Hide undoes
 * the binding. SetDead needs no entity and leaves the skin in a fallen state, from which Show
 * brings back the body and the parts of a living guard.
 */
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The moving parts of a guard's skin, alive or fallen.</summary>
public interface IEnemyAnimationController
{
    void Show(GameEntity entity);

    void Hide();

    void SetDead();
}

/// <summary>A guard stands, walks as fast as he is, shoots and falls.</summary>
public sealed class EnemySkeletalAnimationController
    : SceneComponent, IEnemyAnimationController, ISteeringFollowPathListener, ISteeringFollowPathRemovedListener, IShootListener
{
    private GameEntity? gameEntity;

    public required ClipPlayer SkeletalAnimation { get; init; }

    public required ClipPlayer MuzzleSkeletalAnimation { get; init; }

    /// <summary>What a fallen guard has no more.</summary>
    public SceneNode[] DisableOnDead { get; init; } = [];

    public string IdleAnimationName { get; init; } = "Enemy_soldier_Floating";

    public string MoveAnimationName { get; init; } = "Enemy_soldier_Floating";

    public string ShootAnimationName { get; init; } = "Enemy_soldier_shoot";

    public string DeadAnimationName { get; init; } = "Enemy_soldier_dead";

    public string MuzzleAnimationName { get; init; } = "Enemies_shoot_fx";

    public void Show(GameEntity entity)
    {
        gameEntity = entity;
        entity.AddListeners(this);
        SkeletalAnimation.Node.Active = true;
        MuzzleSkeletalAnimation.Node.Active = false;
        SkeletalAnimation.Play(IdleAnimationName);
        SetLiving(true);
    }

    public void Hide()
    {
        // Nothing is bound if only SetDead was called, as the view of a fallen guard does, hence
        // the null check.
        gameEntity?.RemoveListeners(this);
        gameEntity = null;
    }

    public void OnSteeringFollowPath(GameEntity entity, int currentIndex, List<System.Numerics.Vector2> path)
    {
        SkeletalAnimation.Play(MoveAnimationName);
        // The clip keeps pace with the guard: a base speed of 2 and a multiplier of 1.5 play it at
        // three times its speed.
        SkeletalAnimation.Speed = entity.movementSpeed.baseSpeed * entity.movementSpeed.multiplier;
    }

    public void OnSteeringFollowPathRemoved(GameEntity entity)
    {
        SkeletalAnimation.Speed = 1f;
        SkeletalAnimation.Play(IdleAnimationName);
    }

    public void OnShoot(GameEntity entity)
    {
        // A walk may have left its own speed here, and the shot has to play at the normal one.
        SkeletalAnimation.Speed = 1f;
        SkeletalAnimation.Play(ShootAnimationName);
        SkeletalAnimation.Queue(IdleAnimationName);
        MuzzleSkeletalAnimation.Node.Active = true;
        MuzzleSkeletalAnimation.Play(MuzzleAnimationName);
    }

    public void SetDead()
    {
        MuzzleSkeletalAnimation.Node.Active = false;
        // Where the clip for falling has no length, the body is hidden instead of being left in
        // the pose of a living guard.
        var canFall = SkeletalAnimation.LengthOf(DeadAnimationName) > 0f;
        SkeletalAnimation.Node.Active = canFall;
        if (canFall)
        {
            SkeletalAnimation.Play(DeadAnimationName);
        }

        SetLiving(false);
    }

    private void SetLiving(bool isAlive)
    {
        foreach (var part in DisableOnDead)
        {
            part.Active = isAlive;
        }
    }
}
