using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>Puts objects into the hands of minions.</summary>
public static class CarryingExtensions
{
    private const int PutAttempts = 5;

    /// <summary>Takes the object off the board and sends the minion to the target with it. A minion carries one at a time.</summary>
    public static void CarryTo(this GameEntity entity, GameEntity carrier, Vector2 targetPosition)
    {
        if (carrier.hasCarrying)
        {
            return;
        }

        entity.AddCarried(carrier.uniqueId.id);
        carrier.AddCarrying(entity.uniqueId.id, targetPosition, PutAttempts);
        carrier.isAvailable = false;
        if (entity.hasPrefab)
        {
            entity.RemovePrefab();
        }

        if (entity.hasView)
        {
            entity.isDestroyView = true;
        }

        CampBoard.TakeOff(entity);
    }
}
