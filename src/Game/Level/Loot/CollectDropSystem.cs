/*
 * Settles what happens to a drop once it is marked for collection. Keys are finished at once; for
 * the others, camp objects go to the camp rewards and level items act on the drone. A drop that
 * was used is marked as collected, which takes it out of the matcher, while a refused one is
 * released to be picked up again later. Counting, sound and floating text belong to an active
 * level only.
 */
using System.Runtime.InteropServices;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>What is picked up helps the drone at once, or is kept for the camp.</summary>
public sealed class CollectDropSystem(Contexts contexts) : ReactiveSystem<GameEntity>(
    contexts.game, GameMatcher.AllOf(GameMatcher.Collect, GameMatcher.Drop).NoneOf(GameMatcher.Destroyed, GameMatcher.Collected))
{
    private const string Health = "health";
    private const string Speed = "speed";

    private static readonly Color refusedColor = new(1, 0, 0);

    private bool isActive => contexts.game.levelSessionEntity is { isLevelActive: true };

    protected override void Execute(GameEntity drop)
    {
        // Leaves before the config lookup, so a key needs no drop item config here.
        if (drop.isKey)
        {
            drop.isCollected = true;
            drop.isDestroyed = true;
            return;
        }

        var item = ConfigManager.Of(drop).dropItemConfig;
        KeepForCamp(item.campObjects);
        var isTaken = Use(drop, item.levelItems);
        if (isActive)
        {
            CountUp(contexts.game.levelSession.data.takenPowerups, drop.id.value, 1);
            if (!string.IsNullOrEmpty(item.collectSound))
            {
                AppServices.Audio.PlayEffect(item.collectSound, 1, 1);
            }

            if (isTaken)
            {
                Tell(drop, item);
            }
        }

        if (isTaken)
        {
            drop.isCollected = true;
        }
        else
        {
            // Taking the mark off lets the drop match again when it is next set. The new drop time
            // makes DropCollisionSystem wait its full delay first, so a drone hovering above does
            // not ask again at once.
            drop.isCollect = false;
            drop.drop.dropTime = (float)Stage.Current.Clock.Time;
        }
    }

    private void KeepForCamp(Dictionary<string, int>? objects)
    {
        if (objects is not { Count: > 0 })
        {
            return;
        }

        // The rewards are created with the first find that has something for the camp; later finds
        // add to the same counts.
        if (!contexts.game.hasCampRewards)
        {
            contexts.game.SetCampRewards(null, []);
        }

        foreach (var (id, count) in objects)
        {
            CountUp(contexts.game.campRewards.dropItems, id, count);
        }
    }

    /// <summary>False when the drone has no use for it now.</summary>
    private bool Use(GameEntity drop, Dictionary<string, int>? items)
    {
        // Nothing to use in the level counts as taken, so finds meant purely for the camp are
        // never refused.
        if (items is not { Count: > 0 })
        {
            return true;
        }

        // Full health refuses the drop as a whole: one with both health and speed gives no speed
        // either. The exact comparison works after healing because CollectLevelItems caps the
        // value at the maximum itself.
        if (items.ContainsKey(Health) && contexts.game.playerEntity is { hasHealth: true } drone && drone.health.max == drone.health.value)
        {
            // When the level ends, all that still lies there is picked up, and nobody has asked for it.
            if (isActive)
            {
                FloatingTextManager.ShowAt(drop.position.value.Flat(), "Health is full!", refusedColor);
            }

            return false;
        }

        CollectLevelItems(items);
        AnalyticsUtils.SendUseEvent(drop.id.value);
        return true;
    }

    private void CollectLevelItems(Dictionary<string, int> items)
    {
        if (contexts.game.playerEntity is not { hasHealth: true, hasMovementSpeed: true } drone)
        {
            return;
        }

        foreach (var (key, amount) in items)
        {
            switch (key)
            {
                case Health:
                    // At 90 of 100, a find of 25 gives 100, not 115.
                    drone.ReplaceHealth(drone.health.max, MathF.Min(drone.health.value + amount, drone.health.max));
                    break;
                case Speed:
                    drone.ReplaceMovementSpeed(drone.movementSpeed.baseSpeed + amount, drone.movementSpeed.multiplier);
                    break;
            }
        }
    }

    private static void Tell(GameEntity drop, DropItemConfig item)
    {
        var name = ConfigManager.Of(drop).info.name;
        // The amounts of all kinds are added up: 2 of one and 3 of another show as +5 before the
        // name. Without camp objects the name stands alone.
        var count = item.campObjects?.Values.Sum() ?? 0;
        FloatingTextManager.ShowAt(drop.position.value.Flat(), count > 0 ? $"+{count} {name}" : name, duration: 1.5f);
    }

    /// <summary>
    /// The call returns a reference to the slot in the dictionary, adding it with 0 when the id is
    /// new, so the sum is written straight back without a second lookup.
    /// </summary>
    private static void CountUp(Dictionary<string, int> counts, string id, int amount) =>
        CollectionsMarshal.GetValueRefOrAddDefault(counts, id, out _) += amount;
}
