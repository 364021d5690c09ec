/*
 * Advances each effect entity once per Execute: a forced stop comes first, then following, then
 * the clock. VFXService.Stop only pools the node and raises isForceStopped, so the entity is
 * destroyed here.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Lets effects follow their entities, and ends them when their time is up.</summary>
public sealed class VFXSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<GameEntity> playing = contexts.game.GetGroup(GameMatcher.VFX);

    public void Execute()
    {
        foreach (var entity in playing)
        {
            Advance(entity);
        }
    }

    private static void Advance(GameEntity entity)
    {
        var vfx = entity.vFX;
        if (vfx.isForceStopped)
        {
            entity.Destroy();
            return;
        }

        if (vfx.followEntity is { isEnabled: true, hasPosition: true })
        {
            vfx.view.WorldPosition = vfx.followEntity.position.value;
        }

        if (vfx.duration == VFXService.Looped)
        {
            return;
        }

        // A template without timed parts has duration 0 and so ends on its first pass.
        vfx.currentDuration += Stage.Current.Clock.DeltaTime;
        if (vfx.currentDuration < vfx.duration)
        {
            return;
        }

        var onComplete = vfx.onComplete;
        GameServices.VFX.Stop(vfx.id);
        onComplete?.Invoke();
        // The callback has run by now and may already have destroyed the entity.
        if (entity.isEnabled)
        {
            entity.Destroy();
        }
    }
}
