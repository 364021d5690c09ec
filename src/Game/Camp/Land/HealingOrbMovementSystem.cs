/*
 * Steers healing orbs to dead tiles and turns their power into pending healing there. Execute
 * picks a target when an orb has none or its tile is no longer dead, then Fly moves the orb and
 * calls Arrive once it is close. Arrive spends only what the tile still needs and hands the
 * surplus to Split. The healing itself takes effect in HealDeadTileSystem, so a tile can already
 * have healing pending when an orb arrives.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Flies healing orbs to dead ground, where they spend their power. What is too much flies on as smaller orbs.</summary>
public sealed partial class HealingOrbMovementSystem(Contexts contexts) : IExecuteSystem
{
    private const float SlowDownDistance = 3;
    private const float ArrivalDistance = .2f;
    private const float StrongestTurn = 15;

    // The turn is taken bit by bit, one part in each frame.
    private const float TurnParts = 10;

    private readonly Group<GameEntity> orbs =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.HealingOrb, GameMatcher.Position).NoneOf(GameMatcher.Destroyed));

    public void Execute()
    {
        if (orbs.Count == 0)
        {
            return;
        }

        var deltaTime = Stage.Current.Clock.DeltaTime;
        foreach (var orb in orbs)
        {
            if (orb.healingOrb.target is not { hasDeadTile: true })
            {
                orb.healingOrb.target = GetTargetDeadTile(orb.healingOrb.targetStart);
            }

            if (orb.healingOrb.target is { } tile)
            {
                Fly(orb, tile, deltaTime);
            }
            else
            {
                GiveUp(orb);
            }
        }
    }

    /// <summary>Smaller orbs for an amount of power. What is left below the smallest is lost.</summary>
    public static Dictionary<string, int> GetSplitOrbs(int amount)
    {
        var split = new Dictionary<string, int>();
        foreach (var kind in ConfigManager.GetConfigEntities(ConfigMatcher.HealingOrbConfig).OrderBy(kind => kind.healingOrbConfig.healingPower).Reverse())
        {
            var power = kind.healingOrbConfig.healingPower;
            if (power >= amount)
            {
                continue;
            }

            // Strongest kinds come first: with kinds of 3 and 1, an amount of 5 gives one orb of
            // 3, leaves 2 and gives two of 1.
            split.Add(kind.id.value, amount / power);
            amount %= power;
        }

        return split;
    }

    public static void AddHealing(GameEntity tile, int power) =>
        tile.ReplaceHealTile(power + (tile.hasHealTile ? tile.healTile.healPower : 0), false);

    private static void Fly(GameEntity orb, GameEntity tile, float deltaTime)
    {
        var position = orb.position.value;
        var way = tile.position.value - position;
        var distance = way.Length();
        var speed = orb.movementSpeed.baseSpeed;
        // Full speed beyond SlowDownDistance, then slower in proportion: at a distance of 1.5 it
        // is half.
        var desired = way.Flat() * speed / Math.Max(distance, SlowDownDistance);
        var velocity = orb.healingOrb.velocity;
        // The change per frame is at most 15 / 10 = 1.5, which bends the path into a curve.
        velocity = Limit(velocity + (Limit(desired - velocity, StrongestTurn) / TurnParts), speed);
        orb.healingOrb.velocity = velocity;
        orb.ReplacePosition(position + new Vector3(velocity * deltaTime, 0));
        if (distance < ArrivalDistance)
        {
            Arrive(orb, tile);
        }
    }

    /// <summary>
    /// A zero vector is returned as it is, since normalizing it would give NaN.
    /// </summary>
    private static Vector2 Limit(Vector2 vector, float length) =>
        vector.LengthSquared() > length * length ? Vector2.Normalize(vector) * length : vector;

    private static void Arrive(GameEntity orb, GameEntity tile)
    {
        // Pending healing is taken off, or two orbs would pay for the same need: with 5 remaining
        // and 3 pending, an orb of 7 spends 2 and splits 5.
        var need = tile.deadTile.remainingOrbs - (tile.hasHealTile ? tile.healTile.healPower : 0);
        if (need < 1)
        {
            // The orb keeps its power and looks for a target anew in the next frame.
            orb.healingOrb.target = null;
            return;
        }

        var power = orb.healingOrb.healPower;
        AddHealing(tile, Math.Min(need, power));
        orb.isDestroyed = true;
        if (power > need)
        {
            Split(orb, power - need, tile.gridElement.position);
        }
    }

    private static void Split(GameEntity orb, int power, Vector2Int cell)
    {
        var position = orb.position.value;
        foreach (var (id, count) in GetSplitOrbs(power))
        {
            for (var i = 0; i < count; i++)
            {
                var part = GameServices.Entity.CreateCampObject(id, position.Flat());
                // Makes the part look for the dead tile nearest to this one; it also keeps GiveUp
                // from turning the part into a ground orb.
                part.healingOrb.targetStart = cell;
                CampBoard.Glide(part, position + new Vector3(RandomSource.Shared.PointInCircle() * .5f, 0));
            }
        }
    }
}
