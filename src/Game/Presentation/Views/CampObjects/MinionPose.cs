using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Shows a minion awake, at work, or asleep where it stands when its strength is used up.</summary>
public sealed class MinionPose : SceneComponent, ICampObjectView, IStepped
{
    private const float Rest = .5f;

    private GameEntity? gameEntity;
    private Vector3 lastPosition;
    private float still;

    public required SpriteRenderer Picture { get; init; }

    public required Sprite Awake { get; init; }

    public required Sprite Working { get; init; }

    public required Sprite Asleep { get; init; }

    /// <summary>Something it hangs from would turn with it.</summary>
    public bool KeepsSideAsleep { get; init; }

    public void Show(GameEntity entity)
    {
        gameEntity = entity;
        still = Rest;
    }

    public void Destroy(GameEntity entity) => gameEntity = null;

    /// <summary>Looks by itself: whether a minion works depends on other entities, whose changes it does not hear.</summary>
    public void Step()
    {
        if (gameEntity is not { hasPosition: true })
            return;
        still = gameEntity.position.value == lastPosition && !gameEntity.hasDragging ? still + Stage.Clock.DeltaTime : 0f;
        lastPosition = gameEntity.position.value;
        Picture.Sprite = still < Rest ? Awake : IsWorking(gameEntity) ? Working : IsTired(gameEntity) ? Asleep : Awake;
        if (KeepsSideAsleep && Picture.Sprite == Asleep)
            Node.Scale = Vector2.One;
    }

    private static bool IsWorking(GameEntity entity) =>
        entity is { hasHarvestTarget: true, harvestTarget.harvestable: { isEnabled: true, hasHarvesting: true } };

    private static bool IsTired(GameEntity entity) => entity is { hasHarvester: true, harvester.currentStamina: <= 0 };
}
