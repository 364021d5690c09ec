using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Takes the objects of a merge off the board and lets them draw together.</summary>
public sealed class InitiateMergeSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.InitiateMergeCmd).NoneOf(GameMatcher.Destroyed))
{
    private const float EffectDepth = -1.1f;

    protected override bool Filter(GameEntity entity) => entity is { hasInitiateMergeCmd: true, hasProcessMerge: false, isDestroyed: false };

    protected override void Execute(GameEntity entity)
    {
        // Another merge of this frame may have taken some of them.
        var others = entity.initiateMergeCmd.others.FindAll(MergeRules.IsFree);
        var isWhole = others.Count == entity.initiateMergeCmd.others.Count || others.Count + 1 >= MergeSearch.SmallestGroup;
        if (isWhole && MergeRules.CanMerge(entity) && MergeRules.IsFree(entity))
        {
            Start(entity, others);
        }
        else
        {
            entity.RemoveInitiateMergeCmd();
        }
    }

    private static void Start(GameEntity entity, List<GameEntity> others)
    {
        Take(entity);
        foreach (var other in others)
        {
            Take(other);
            other.isDeadObject = false;
        }

        entity.AddProcessMerge(entity.position.value, others, GetProducts(entity, others.Count + 1), ProcessMergeSystem.Duration);
        PlayEffect(entity.position.value);
    }

    private static void PlayEffect(Vector3 position)
    {
        var effect = SceneObjectPool.Instance.GetObject(Constants.ResourceKey.DISTORTION_EFFECT);
        effect.Parent = Stage.Current.Root;
        effect.WorldPosition = position with { Z = EffectDepth };
        effect.Active = true;
        effect.Get<DistortionEffect>()!.StartAnimation();
    }

    /// <summary>From now on nothing else can happen to the object.</summary>
    private static void Take(GameEntity entity)
    {
        CampBoard.Lift(entity);
        entity.isDraggable = false;
        entity.isTappable = false;
        entity.isTapped = false;
        entity.isDoubleTapped = false;
        entity.isCheckChainMergeCmd = false;
        if (entity.hasMoveToPosition)
        {
            entity.RemoveMoveToPosition();
        }
    }

    /// <summary>One of the next kind for each three objects, and back what is left over.</summary>
    private static List<string> GetProducts(GameEntity entity, int count)
    {
        var next = ConfigManager.Of(entity).mergeConfig.next;
        return [.. Enumerable.Repeat(next, count / 3), .. Enumerable.Repeat(entity.id.value, count % 3)];
    }
}
