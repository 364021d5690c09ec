using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>
/// Raises an object into the player's hand: it grows, leaves its shadow on the ground and stays exactly under the
/// finger, while the entity itself goes from cell to cell. Let go, it drops and gives a little.
/// </summary>
public sealed class LiftView : SceneComponent, IEntityListener, IPickUpListener, IPickUpRemovedListener, IStepped
{
    private const float RaiseTime = .1f;
    private const float FallTime = .22f;
    private const float Height = .7f;
    private const float Growth = .18f;
    private const float Give = .1f;

    /// <summary>In front of everything on and off the board.</summary>
    private const float Depth = -2f;

    private readonly List<SpriteRenderer> pictures = [];
    private GameEntity? gameEntity;

    /// <summary>Where the finger is, or let go.</summary>
    private Vector2 hand;

    private Vector2 middle;
    private float elapsed;
    private bool isHeld;
    private bool hasLanded;

    public LiftView() => Enabled = false;

    /// <summary>Holds all that is raised.</summary>
    public required SceneNode Raised { get; init; }

    /// <summary>The soft shadow on the ground below a raised object.</summary>
    public required SpriteRenderer Shadow { get; init; }

    public void OnPickUp(GameEntity entity)
    {
        (gameEntity, isHeld, elapsed, Enabled, hand) = (entity, true, 0f, true, Node.WorldPosition.Flat());
        pictures.Clear();
        Raised.CollectInChildren(pictures);
        SetShadows(false);
        Shadow.Node.Active = true;
        var size = entity.hasGridElement ? entity.gridElement.size : Vector2Int.One;
        Shadow.Node.Scale = new Vector2(Math.Max(size.X, size.Y));
        middle = CampCell.MiddleOf(size.X, size.Y);
    }

    public void OnPickUpRemoved(GameEntity entity)
    {
        (isHeld, hasLanded, elapsed) = (false, false, 0f);
        SetShadows(true);
    }

    public void Step()
    {
        elapsed += Stage.Clock.DeltaTime;
        if (isHeld)
        {
            Hold(Easing.Interpolate(elapsed / RaiseTime, Easing.Functions.QuadraticEaseOut));
        }
        else if (elapsed < FallTime)
        {
            Fall(elapsed / FallTime);
        }
        else
        {
            End();
        }
    }

    protected override void OnReset()
    {
        (gameEntity, isHeld, elapsed) = (null, false, 0f);
        SetShadows(true);
        pictures.Clear();
    }

    private void Hold(float way)
    {
        if (gameEntity is { hasDragging: true } && Stage.Camera is { } camera)
        {
            hand = camera.ScreenToWorld(gameEntity.dragging.screenPosition);
        }

        Place(way, way, new Vector2(1f + (Growth * way)));
    }

    /// <summary>The second half is for the landing: wide and flat, then back in shape.</summary>
    private void Fall(float fraction)
    {
        if (fraction >= .5f && !hasLanded)
        {
            hasLanded = true;
            GameServices.VFX.Play(EffectTemplates.Dust, Node.WorldPosition.Flat() + middle, scale: Shadow.Node.Scale);
        }

        var height = 1f - Easing.Interpolate(2f * fraction, Easing.Functions.QuadraticEaseIn);
        var give = fraction < .5f ? 0f : Give * MathF.Sin((fraction - .5f) * 2f * MathF.PI);
        var size = 1f + (Growth * height);
        Place(1f - Easing.Interpolate(fraction, Easing.Functions.QuadraticEaseOut), height, new Vector2(size + give, size - give));
    }

    /// <param name="way">0 at the entity's own place, 1 in the hand.</param>
    private void Place(float way, float height, Vector2 scale)
    {
        var ground = (hand - Node.WorldPosition.Flat()) * way;
        Raised.Position = new Vector3(ground + (middle * (Vector2.One - scale)) + new Vector2(0f, Height * height), Depth);
        Raised.Scale = scale;
        Shadow.Node.Position = new Vector3(ground + middle, 0f);
        Shadow.Alpha = height;
    }

    private void End()
    {
        Enabled = false;
        Raised.Position = Vector3.Zero;
        Raised.Scale = Vector2.One;
        Shadow.Node.Active = false;
        SetShadows(true);
        pictures.Clear();
    }

    private void SetShadows(bool isOwn)
    {
        foreach (var picture in pictures)
        {
            picture.HasShadow = isOwn;
        }
    }
}
