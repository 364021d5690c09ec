using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>An object counts as let go for one frame only.</summary>
public sealed class PutDownSystem(Contexts contexts) : ICleanupSystem
{
    private readonly Group<GameEntity> letGo = contexts.game.GetGroup(GameMatcher.PutDown);

    public void Cleanup()
    {
        if (letGo.Count == 0)
        {
            return;
        }

        foreach (var entity in letGo)
        {
            entity.isPutDown = false;
        }
    }
}
