/*
 * Puts a small copy of each distinct kind of object in a bubble into InnerContainer and lets them
 * take turns. Show and OnBubble both lead to Rebuild, which returns the old copies to the pool,
 * gathers the distinct ids and fetches new copies. Step then moves on by one copy each time
 * DurationPerObject has run out. Destroy gives the copies back, so none stay behind when the
 * bubble's own graphics are pooled.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Shows in turn what kinds of objects a bubble holds.</summary>
public sealed class BubbleView : SceneComponent, ICampObjectView, IBubbleListener, IStepped
{
    /// <summary>Units of a drawing that fit between its walls.</summary>
    private const float Room = 150f;

    private static readonly Vector2 MiddleOfSmall = new(0f, .45f);

    private readonly List<SceneNode> innerObjects = [];
    private readonly List<string> distinctBuffer = [];
    /// <summary>
    /// Set between Show and Destroy. While it is null, FindDistinctIds finds nothing and a rebuild
    /// leaves the bubble empty.
    /// </summary>
    private GameEntity? gameEntity;
    private int currentIndex;
    private float current;

    public required SceneNode InnerContainer { get; init; }

    /// <summary>Seconds for each kind.</summary>
    public float DurationPerObject { get; init; } = 3f;

    public void Show(GameEntity entity)
    {
        gameEntity = entity;
        Rebuild();
    }

    public void Destroy(GameEntity entity)
    {
        gameEntity = null;
        Clear();
    }

    /// <summary>
    /// Neither argument is used: Rebuild reads the uids from the entity that Show kept.
    /// </summary>
    public void OnBubble(GameEntity entity, List<string> objectUids) => Rebuild();

    public void Step()
    {
        if (innerObjects.Count == 0)
        {
            return;
        }

        // Rebuild leaves the time at 0, so the first step in which time passes switches at once.
        // With three kinds the order is second, third, first.
        current -= Stage.Clock.DeltaTime;
        if (current >= 0f)
        {
            return;
        }

        // Off before on: with a single kind both lines mean the same node, which must end up
        // active.
        innerObjects[currentIndex % innerObjects.Count].Active = false;
        currentIndex++;
        innerObjects[currentIndex % innerObjects.Count].Active = true;
        current = DurationPerObject;
    }

    private void Clear()
    {
        foreach (var inner in innerObjects)
        {
            SceneObjectPool.Instance.PoolObject(inner);
        }

        innerObjects.Clear();
    }

    private void Rebuild()
    {
        Clear();
        FindDistinctIds();
        foreach (var id in distinctBuffer)
        {
            // Kinds without a prefab name have nothing to show and get no turn.
            if (ConfigManager.GetConfigEntity(id) is not { hasPrefab: true, prefab.name.Length: > 0 } config)
            {
                continue;
            }

            var inner = SceneObjectPool.Instance.GetObject(config.prefab.name);
            inner.Parent = InnerContainer;
            FitIn(inner, Pictures.Get(Looks.PictureOf(id)), config.hasGridObject ? config.gridObject.size : Vector2Int.One);
            innerObjects.Add(inner);
        }

        (currentIndex, current) = (0, 0f);
    }

    /// <summary>What covers several cells is shown as small as the others.</summary>
    private static void FitIn(SceneNode inner, Sprite picture, Vector2Int size)
    {
        var ink = SpriteInk.Of(picture);
        // Measures the drawn part, not the whole picture. Up to 150 units the copy keeps its own
        // scale and place; 300 units give a scale of .5.
        if (MathF.Max(ink.Width, ink.Height) is var length && length <= Room)
        {
            return;
        }

        // The picture's y runs down and the world's up, hence the minus. Scaling is about the
        // node's origin, so the scaled middle is subtracted: a middle of (1, 1) at scale .5 puts
        // the node at (-.5, -.05), and the drawing's middle at (0, .45).
        var middle = CampCell.MiddleOf(size.X, size.Y) + (new Vector2(ink.MidX, -ink.MidY) / CampCell.DrawingUnits);
        inner.Scale = new Vector2(Room / length);
        inner.Position = new Vector3(MiddleOfSmall - (middle * inner.Scale), 0f);
    }

    private void FindDistinctIds()
    {
        distinctBuffer.Clear();
        if (gameEntity is not { hasBubble: true })
        {
            return;
        }

        foreach (var uid in gameEntity.bubble.objectUids)
        {
            // Uids without an entity or an id are passed over. Two of one id and one of another
            // give two entries, in order of first appearance.
            if (Contexts.sharedInstance.game.GetEntityWithUniqueId(uid) is { hasId: true } inside && !distinctBuffer.Contains(inside.id.value))
            {
                distinctBuffer.Add(inside.id.value);
            }
        }
    }
}
