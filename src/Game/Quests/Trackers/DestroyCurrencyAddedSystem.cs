using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Removes the notes of what came into the wallet in this frame.</summary>
public sealed class DestroyCurrencyAddedSystem(Contexts contexts) : IExecuteSystem
{
    private readonly Group<PlayerEntity> notes = contexts.player.GetGroup(PlayerMatcher.CurrencyAdded);

    public void Execute()
    {
        foreach (var note in notes)
        {
            note.Destroy();
        }
    }
}
