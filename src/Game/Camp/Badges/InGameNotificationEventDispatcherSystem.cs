/*
 * Runs when the counters are announced and compares each with the count last sent, which it keeps
 * in dispatched. An announcement made for one badge therefore does not send the others again.
 */
using Quorvel.Ecs;
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

/// <summary>Tells the interface of each counter that has changed, by an event named like the badge.</summary>
public sealed class InGameNotificationEventDispatcherSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.InGameNotification)
{
    public const string Value = "value";

    private readonly Dictionary<string, int> dispatched = [];

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var (badge, count) in entities[0].inGameNotification.notifications)
        {
            // A badge without an entry is new and is sent even at 0.
            if (dispatched.TryGetValue(badge, out var last) && last == count)
            {
                continue;
            }

            dispatched[badge] = count;
            EventDispatcher.DispatchEvent(badge, new Dictionary<string, object> { [Value] = count });
        }
    }
}
