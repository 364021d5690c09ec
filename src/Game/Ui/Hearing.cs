using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>What a screen listens to while it is open. It may be opened again without ever having been closed.</summary>
internal sealed class Hearing
{
    private readonly List<Entity> heard = [];

    /// <summary>Stands for the whole camp: who listens here to any entity hears of all.</summary>
    private GameEntity? ear;

    public void Start(object listener, Entity entity)
    {
        if (!heard.Contains(entity))
        {
            entity.AddListeners(listener);
            heard.Add(entity);
        }
    }

    public void StartWithCamp(object listener) => Start(listener, ear ??= Contexts.sharedInstance.game.CreateEntity());

    public void Stop(object listener)
    {
        foreach (var entity in heard)
        {
            if (entity.isEnabled)
            {
                entity.RemoveListeners(listener);
            }
        }

        heard.Clear();
        if (ear is { isEnabled: true })
        {
            ear.Destroy();
        }

        ear = null;
    }
}
