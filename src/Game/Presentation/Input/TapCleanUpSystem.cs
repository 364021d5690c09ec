/*
 * Clears the tap and double tap flags in the cleanup step, each through its own group, so a system
 * that reacts to taps has to read them before Cleanup runs.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Taps last for one frame.</summary>
public sealed class TapCleanUpSystem(Contexts contexts) : ICleanupSystem
{
    private readonly Group<GameEntity> tapped = contexts.game.GetGroup(GameMatcher.Tapped);
    private readonly Group<GameEntity> doubleTapped = contexts.game.GetGroup(GameMatcher.DoubleTapped);

    public void Cleanup()
    {
        foreach (var entity in tapped)
        {
            entity.isTapped = false;
        }

        foreach (var entity in doubleTapped)
        {
            entity.isDoubleTapped = false;
        }
    }
}
