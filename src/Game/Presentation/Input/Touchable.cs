using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>What the camp's touch systems share: how far a finger reaches, and for what.</summary>
internal static class Touchable
{
    public const float Radius = .01f;

    public static readonly Func<GameEntity, bool> IsTappable = static entity => entity.isTappable;

    public static readonly Func<GameEntity, bool> IsDraggable = static entity => entity.isDraggable;

    public static Vector2 WorldPoint(this InputEntity entity) => entity.finger.worldPosition.Flat();
}
