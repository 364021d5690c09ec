using System.Numerics;

namespace Quorvel.Engine.Physics;

/// <summary>The first thing in the way of a cast.</summary>
/// <param name="Point">Where the ray ends, or where the middle of the moving circle is when it touches.</param>
/// <param name="Distance">How far that is from the start; 0 when the cast begins inside the collider.</param>
public readonly record struct Hit(Collider Collider, Vector2 Point, float Distance);
