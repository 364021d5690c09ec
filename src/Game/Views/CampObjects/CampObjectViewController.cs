using System.Collections;
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>
/// The frame around every camp object. It holds the graphics that the game data names, and lets them pop in or fall out
/// of a portal.
/// </summary>
public sealed class CampObjectViewController : BaseViewController, ICarriedRemovedListener, ICampDropListener
{
    private const float PopInTime = .1f;
    private const float DropHeight = 2.5f;
    private const float SettleTime = .4f;
    private const float Give = .16f;
    private const float LooseDepth = -1f;

    private readonly List<ICampObjectView> parts = [];
    private ObjectCarryingViewController? objCarrier;
    private SceneNode? obj;
    private SpriteRenderer? picture;
    private Routine? spawnCo;

    /// <summary>Holds the graphics; popping in scales it, falling moves it.</summary>
    public required SceneNode ObjectContainer { get; init; }

    /// <summary>Where the container hangs while the object stands.</summary>
    public required SceneNode ObjectParent { get; init; }

    /// <summary>Holds the signs that may appear over the object.</summary>
    public required SceneNode Marks { get; init; }

    /// <summary>Shows what a minion carries whose graphics have no place for it.</summary>
    public required ObjectCarryingViewController DefaultObjectCarrierAnchor { get; init; }

    public required Portal Portal { get; init; }

    public float DropStartTime { get; init; } = .25f;

    public float DropDuration { get; init; } = .3f;

    public float CloseDuration { get; init; } = .2f;

    public override void Show(Entity entity)
    {
        var subject = (GameEntity)entity;
        obj = SceneObjectPool.Instance.GetObject(ConfigManager.Of(subject).prefab.name);
        base.Show(entity);
        obj.Parent = ObjectContainer;
        obj.Active = true;
        picture = obj.GetInChildren<SpriteRenderer>();
        Node.Get<Collider>()!.Enabled = obj.GetInChildren<Collider>(includeInactive: false) is null;
        Node.Get<DeadObjectViewController>()!.Init(obj, subject.isDeadObject);
        obj.CollectInChildren(parts, includeInactive: false);
        foreach (var part in parts)
        {
            subject.AddListeners(part);
            part.Show(subject);
        }

        Node.Layer = subject.hasGridElement ? "Default" : "NonGridElement";
        Marks.Position = subject.hasGridElement ? new Vector3(CampCell.TopOf(subject.gridElement.size), 0f) : Vector3.Zero;
        objCarrier = obj.Get<ObjectCarryingViewController>() ?? DefaultObjectCarrierAnchor;
        objCarrier.SetEntity(subject);
        if (subject is { isNewObject: true, hasMoveToPosition: false, isDeadObject: false })
        {
            PopIn();
        }
    }

    public override void ResetView()
    {
        objCarrier?.ClearEntity();
        objCarrier = null;

        // The same as were shown: some may have brought further graphics with parts of their own.
        foreach (var part in parts)
        {
            gameEntity!.RemoveListeners(part);
            part.Destroy(gameEntity);
        }

        parts.Clear();
        SceneObjectPool.Instance.PoolObject(obj);
        (obj, picture) = (null, null);
        base.ResetView();
    }

    /// <summary>What has no cell of its own is in front of all that stands on the board.</summary>
    public override void OnPosition(GameEntity entity, Vector3 value) =>
        base.OnPosition(entity, value with { Z = entity.hasGridElement ? value.Z : LooseDepth });

    public void OnCarriedRemoved(GameEntity entity) => PopIn();

    /// <summary>Whatever the object was doing when it appeared, it falls now.</summary>
    public void OnCampDrop(GameEntity entity)
    {
        spawnCo?.Stop();
        Stage.Routines.Start(AnimateDrop(), Node);
    }

    /// <summary>Shows the fall, for whoever works on it.</summary>
    public void DropTest() => OnCampDrop(gameEntity!);

    /// <summary>Whether the picture, and not only its surroundings, is at a point of the world.</summary>
    internal bool IsSeenAt(Vector2 point)
    {
        if (picture is not { Sprite: { } sprite } || !Matrix3x2.Invert(picture.Node.WorldMatrix, out var toPicture))
        {
            return false;
        }

        var place = Vector2.Transform(point, toPicture) * CampCell.DrawingUnits;
        return SpriteInk.Covers(sprite, new Vector2(picture.FlipX ? -place.X : place.X, -place.Y));
    }

    /// <summary>Lets it wobble where it stands.</summary>
    internal void Settle()
    {
        spawnCo?.Stop();
        spawnCo = Stage.Routines.Start(AnimateSettling(), Node);
    }

    protected override void OnReset() => spawnCo = null;

    private void PopIn()
    {
        spawnCo?.Stop();
        spawnCo = Stage.Routines.Start(AnimateNewSpawned(), Node);
    }

    private IEnumerator AnimateNewSpawned()
    {
        ObjectContainer.Scale = Vector2.Zero;
        yield return null;
        for (var timer = 0f; timer < PopInTime; timer += Stage.Clock.DeltaTime)
        {
            ObjectContainer.Scale = new Vector2(timer / PopInTime);
            yield return null;
        }

        ObjectContainer.Scale = Vector2.One;
        yield return AnimateSettling();
    }

    /// <summary>
    /// Wide and flat, tall and thin, and still; about the middle of its foot. Any other movement of the object has
    /// precedence.
    /// </summary>
    private IEnumerator AnimateSettling()
    {
        var middle = gameEntity is { hasGridElement: true } entity ? CampCell.MiddleOf(entity.gridElement.size.X, entity.gridElement.size.Y) : Vector2.Zero;
        for (var timer = 0f; timer < SettleTime; timer += Stage.Clock.DeltaTime)
        {
            var rest = 1f - (timer / SettleTime);
            var give = Give * rest * rest * MathF.Sin(timer / SettleTime * 1.5f * MathF.Tau);
            var scale = new Vector2(1f + give, 1f - give);
            ObjectContainer.Scale = scale;
            ObjectContainer.Position = new Vector3(middle * (Vector2.One - scale), 0f);
            yield return null;
            if (ObjectContainer.Scale != scale)
            {
                yield break;
            }
        }

        (ObjectContainer.Scale, ObjectContainer.Position) = (Vector2.One, Vector3.Zero);
    }

    private IEnumerator AnimateDrop()
    {
        ObjectContainer.Parent = Portal.Mask;
        ObjectContainer.Position = new Vector3(0f, DropHeight, 0f);
        ObjectContainer.Scale = Vector2.One;
        ObjectContainer.Active = false;
        Portal.Node.Active = true;
        for (var timer = 0f; timer < DropStartTime;)
        {
            timer += Stage.Clock.DeltaTime;
            Portal.Open(timer / DropStartTime);
            yield return null;
        }

        ObjectContainer.Active = true;
        var start = ObjectContainer.Position;
        for (var timer = 0f; timer < DropDuration; timer += Stage.Clock.DeltaTime)
        {
            ObjectContainer.Position = start * (1f - Easing.Interpolate(timer / DropDuration, Easing.Functions.QuarticEaseIn));
            yield return null;
        }

        ObjectContainer.Position = Vector3.Zero;
        ObjectContainer.Parent = ObjectParent;
        GameServices.VFX.Play(EffectTemplates.Dust, position.Flat());
        Settle();
        for (var timer = 0f; timer < CloseDuration;)
        {
            timer += Stage.Clock.DeltaTime;
            Portal.Open(1f - (timer / CloseDuration));
            yield return null;
        }

        Portal.Node.Active = false;
    }
}
