using Quorvel.Ecs;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>A panel of the game. It listens only while it is shown.</summary>
public abstract class GamePanel(string id) : Panel(id)
{
    private readonly Hearing hearing = new();

    public override void Hide(Action? onHided)
    {
        hearing.Stop(this);
        base.Hide(onHided);
    }

    /// <summary>Hears of the entity's changes until the panel goes; which ones, its listener interfaces say.</summary>
    protected void Listen(Entity entity) => hearing.Start(this, entity);

    /// <summary>The same for changes of any entity in the camp.</summary>
    protected void ListenToCamp() => hearing.StartWithCamp(this);
}
