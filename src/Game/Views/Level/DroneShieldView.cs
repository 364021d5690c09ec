/*
 * Turns the shield's strength into the opacity of a bubble, taking the strength at registration as
 * full, and plays a break effect when it runs out.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A bubble around the drone, thinner with each hit it takes.</summary>
public sealed class DroneShieldView(SpriteRenderer bubble) : SceneComponent, IEntityListener, IDroneShieldListener
{
    private const float Thinnest = .4f;

    private float full;
    private float left;

    public void RegisterListeners(Entity entity)
    {
        var drone = (GameEntity)entity;
        drone.AddListeners(this);
        full = left = drone.droneShield.value;
        Show();
    }

    public void OnDroneShield(GameEntity entity, float value)
    {
        // The field still holds the strength from before this change, so only the step from some
        // to none shows the break.
        if (value <= 0f && left > 0f)
        {
            GameServices.Entity.CreateAnimationFX("ShieldBreakFX", entity.position.value.Flat());
        }

        left = value;
        Show();
    }

    /// <summary>
    /// With 1 of 3 left the opacity is .4 + .6 / 3 = .6; with nothing left it is 0, without
    /// dividing.
    /// </summary>
    private void Show() => bubble.Alpha = left > 0f ? Thinnest + ((1f - Thinnest) * left / full) : 0f;
}
