using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Two guards who stand in each other would look like one. Their pictures make room, and nothing else of them moves.</summary>
public sealed class SideStep : SceneComponent, IEntityListener, IStepped
{
    private const float Room = .66f;
    private const float Farthest = .3f;

    /// <summary>The share of the way that is made in a second.</summary>
    private const float Quickness = 8f;

    private Group<GameEntity>? guards;
    private GameEntity? guard;
    private Vector2 shift;

    public void RegisterListeners(Entity entity)
    {
        guard = (GameEntity)entity;
        guards = Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.Position).NoneOf(GameMatcher.Destroyed));
    }

    public void UnregisterListeners(Entity entity) => guard = null;

    public void Step()
    {
        if (guard is not { isEnabled: true })
        {
            return;
        }

        shift = Vector2.Lerp(shift, FindRoom(guard), MathF.Min(1f, Stage.Clock.DeltaTime * Quickness));
        Node.Position = new Vector3(Vector2.Transform(shift, Matrix3x2.CreateRotation(float.DegreesToRadians(-guard.rotation.angle))), 0f);
    }

    protected override void OnReset() => shift = Vector2.Zero;

    private Vector2 FindRoom(GameEntity self)
    {
        var way = Vector2.Zero;
        foreach (var other in guards!)
        {
            var gap = (self.position.value - other.position.value).Flat();
            if (other != self && gap.Length() is var distance && distance < Room)
            {
                // Who stands in the very same place still knows his side.
                way += (gap + new Vector2(self.creationIndex < other.creationIndex ? -.05f : .05f, 0f)).Direction() * (Room - distance) / 2f;
            }
        }

        return way.ClampLength(Farthest);
    }
}
