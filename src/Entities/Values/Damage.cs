using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>One hit: from where, by whom and how hard.</summary>
public readonly record struct Damage(Vector2 direction, GameEntity entity, float damage);
