using System.Numerics;

namespace Quorvel.Shadeforge;

public static class HealthExtensions
{
    /// <summary>Notes a hit. All hits of a frame are taken off together, in the order in which they came.</summary>
    public static void AddDamage(this GameEntity entity, Vector2 direction, GameEntity source, float damage)
    {
        var hits = entity.hasDamage ? entity.damage.list : [];
        hits.Add(new Damage(direction, source, damage));
        entity.ReplaceDamage(hits);
    }
}
