using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>An object counts as just arrived for one frame only.</summary>
public sealed class CampDropCleanupSystem(Contexts contexts) : ICleanupSystem
{
    private readonly Group<GameEntity> drops = contexts.game.GetGroup(GameMatcher.CampDrop);

    public void Cleanup()
    {
        if (drops.Count == 0)
        {
            return;
        }

        foreach (var entity in drops)
        {
            entity.isCampDrop = false;
        }
    }
}
