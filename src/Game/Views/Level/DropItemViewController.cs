/*
 * Runs the two movements of a dropped item, one at a time, on a start point, an end point and a
 * running time that both share. Registration begins the fall, OnCollected begins the rise, and
 * Step advances the one whose flag is set. The fall ends by writing the resting place into the
 * entity; the rise ends by sending an image to the loot counter and marking the entity destroyed.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>A find falls out of a guard's pockets, lies there, and goes home when it is picked up.</summary>
public sealed class DropItemViewController(SpriteRenderer spriteRenderer) : BaseViewController, ICollectedListener, Engine.Scene.IStepped
{
    private const float DROP_DURATION = 1f;
    private const float DROP_COLLECT_DURATION = Constants.Level.DROP_COLLECT_TIME;
    private const float DROP_COLLECT_ANIM_SPIN_DEGREES = 360f;
    private const float Growth = .75f;

    private bool isDropAnim;
    private bool isCollectAnim;
    private Vector3 startPosition;
    private Vector3 endPosition;
    private float currentDuration;

    /// <summary>What fades as the find goes home; the find itself unless set.</summary>
    public SpriteRenderer? OpacityTargetOverride { get; init; }

    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);
        var drop = (GameEntity)entity;
        // Without an end point, start and end are the same, and the item just lies there half
        // transparent for the length of the fall.
        Begin(drop.position.value, drop.hasAnimationEndPoint ? drop.animationEndPoint.position : drop.position.value);
        isDropAnim = true;
        (spriteRenderer.Order, spriteRenderer.Alpha) = (LevelOrder.Find, .5f);
    }

    public void OnCollected(GameEntity entity)
    {
        Begin(entity.position.value, entity.position.value + Vector3.UnitY);
        // Set after Begin, which clears both flags and so also stops a fall that is still going
        // on.
        isCollectAnim = true;
        spriteRenderer.Order = LevelOrder.CollectedFind;
    }

    public void Step()
    {
        if (isDropAnim)
        {
            Fall();
        }
        else if (isCollectAnim)
        {
            Rise();
        }
    }

    protected override void OnReset() => isDropAnim = isCollectAnim = false;

    private void Begin(Vector3 start, Vector3 end)
    {
        (startPosition, endPosition, currentDuration) = (start, end, 0f);
        (isDropAnim, isCollectAnim) = (false, false);
    }

    private void Fall()
    {
        currentDuration += Stage.Clock.DeltaTime;
        // The seconds serve as the share of the way only because DROP_DURATION is 1; another
        // duration would need a division here and in the position below.
        var height = Easing.Interpolate(MathF.Min(currentDuration, 1f), Easing.Functions.BounceEaseOut);
        Node.WorldPosition = new Vector3(
            float.Lerp(startPosition.X, endPosition.X, currentDuration), float.Lerp(startPosition.Y, endPosition.Y, height), 0f);
        if (currentDuration > DROP_DURATION)
        {
            // In place: nobody needs to hear of it, and it can be picked up where it lies.
            gameEntity!.position.value = Node.WorldPosition;
            isDropAnim = false;
            spriteRenderer.Alpha = 1f;
        }
    }

    private void Rise()
    {
        currentDuration += Stage.Clock.DeltaTime;
        // Halfway, at .5, the item is 1.375 times its size, turned by 180 degrees, half a unit up
        // and half faded.
        var way = currentDuration / DROP_COLLECT_DURATION;
        Node.Scale = new Vector2(1f + (Growth * way));
        Node.Rotation = way * DROP_COLLECT_ANIM_SPIN_DEGREES;
        Node.WorldPosition = new Vector3(startPosition.X, float.Lerp(startPosition.Y, endPosition.Y, way), 0f);
        (OpacityTargetOverride ?? spriteRenderer).Alpha = MathF.Max(1f - way, 0f);
        if (way > 1f)
        {
            // Lowered here so that a further Step cannot send a second image.
            isCollectAnim = false;
            var image = ConfigManager.Of(gameEntity!).dropItemConfig.floatingImageId ?? "";
            FloatingImageManager.Instance.FlyWorld(image, LootCounter.Target, Node.WorldPosition.Flat(), 1f, scaleDown: true);
            gameEntity!.isDestroyed = true;
        }
    }
}
