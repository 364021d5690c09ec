using System.Numerics;
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Shows the requested place of the camera as far as the bounds allow; a finger may stretch them a little.</summary>
public sealed class CameraBoundsSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.CameraPosition)
{
    private const float Stretch = .5f;

    private readonly GameContext gameContext = contexts.game;

    /// <summary>Beyond a limit the way grows ever more slowly with the pull.</summary>
    public static float RubberBand(float value, float limit, float direction, float m)
    {
        var size = MathF.Abs(limit);
        return size == 0f ? limit : limit + (size * direction * MathF.Log10((size + MathF.Abs(value - limit)) / size) * m);
    }

    /// <summary>The nearest place at which the view, or one so much larger, stays within the entity's bounds.</summary>
    public static Vector3 CheckBounds(GameEntity cameraEntity, Vector3 position, bool isFlex, float growth = 1f)
    {
        var half = cameraEntity.camera.comp.HalfExtent * growth;
        var bounds = cameraEntity.cameraBounds;
        return new Vector3(
            Limit(position.X, bounds.originX, bounds.minX, bounds.maxX, half.X, isFlex),
            Limit(position.Y, bounds.originY, bounds.minY, bounds.maxY, half.Y, isFlex),
            position.Z);
    }

    protected override bool Filter(GameEntity entity) => true;

    protected override void Execute(List<GameEntity> entities)
    {
        var entity = gameContext.cameraEntity!;
        var request = entity.cameraPosition;
        if (!entity.hasCameraBounds)
        {
            entity.ReplacePosition(request.value);
            return;
        }

        var target = CheckBounds(entity, request.value, request.isFlex);
        if (Vector3.Distance(target, entity.position.value) <= float.Epsilon)
        {
            return;
        }

        // In place, or the answer would count as the next request.
        request.value = target;
        entity.ReplacePosition(target);
    }

    private static float Limit(float value, float origin, float min, float max, float half, bool isFlex)
    {
        var (lower, upper) = (origin + min + half, origin + max - half);
        if (upper < lower)
        {
            return origin;
        }

        if (value > upper)
        {
            return isFlex ? RubberBand(value, upper, 1f, Stretch) : upper;
        }

        if (value < lower)
        {
            return isFlex ? RubberBand(value, lower, -1f, Stretch) : lower;
        }

        return value;
    }
}
