/*
 * Shows, moves and hides the pieces listed in the ContextUI component of entities. Execute first
 * clears destroyed entities, then updates the whole group if the view has changed, and otherwise
 * only the entities that were collected. UpdateUi decides for each piece; Show borrows its node
 * from the pool and Hide gives it back. Both set obj and isShowing together, so obj may be used
 * only while isShowing is true. Initialize has to run before Execute.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Keeps the interface that hangs over entities in its place while they are on the screen. Nothing is moved in a frame in
/// which neither the camera, the marker of the next land nor such an entity has changed. What waits in a bubble has none.
/// </summary>
public sealed class ContextUISystem(Contexts contexts) : IInitializeSystem, IExecuteSystem
{
    /// <summary>So much of the screen beyond each of its edges still counts.</summary>
    private const float Margin = .1f;

    private readonly GameContext gameContext = contexts.game;
    private readonly SceneObjectPool pool = SceneObjectPool.Instance;
    /// <summary>
    /// Null without a UIManager, or when its parent is no RectNode. Initialize then leaves the
    /// collectors unset, and Execute returns on the same test before it touches them.
    /// </summary>
    private readonly RectNode? contextUiParent = UIManager.Instance?.ContextUIParent as RectNode;
    private Group<GameEntity> allUiObjects = null!;
    private Collector<GameEntity> uiObjectPositionCollector = null!;
    private Collector<GameEntity> cameraCollector = null!;
    private Collector<GameEntity> contextUiDestroyed = null!;
    private Camera camera = null!;
    private Vector2 screenSize;
    private Box covered;

    public void Initialize()
    {
        // Without an interface there is nothing to keep.
        if (contextUiParent == null)
        {
            return;
        }

        allUiObjects = gameContext.GetGroup(GameMatcher.AllOf(GameMatcher.ContextUI, GameMatcher.Position));
        // The bubble trigger works both ways, so pieces go when their entity enters a bubble and
        // return when it leaves.
        uiObjectPositionCollector = gameContext.CreateCollector(
            GameMatcher.AllOf(GameMatcher.ContextUI, GameMatcher.Position).Added(),
            GameMatcher.AllOf(GameMatcher.ContextUI, GameMatcher.Bubbled).AddedOrRemoved());
        cameraCollector = gameContext.CreateCollector(
            GameMatcher.AllOf(GameMatcher.Camera).AnyOf(GameMatcher.Position, GameMatcher.Orthographic).Added());
        contextUiDestroyed = gameContext.CreateCollector(GameMatcher.AllOf(GameMatcher.ContextUI, GameMatcher.Destroyed).Added());
        camera = Stage.Current.Camera!;
    }

    public void Execute()
    {
        if (contextUiParent == null)
        {
            return;
        }

        // Comes first so that these nodes are back in the pool before others are borrowed. The
        // component is gone afterwards, so UpdateUi skips such an entity if it was collected too.
        foreach (var entity in contextUiDestroyed.TakeAll())
        {
            RemoveAll(entity);
        }

        if (cameraCollector.Count > 0 || screenSize != contextUiParent.Size || covered != LockedLandViewController.Covered)
        {
            (screenSize, covered) = (contextUiParent.Size, LockedLandViewController.Covered);
            // Only the count of this collector is read, so without clearing it every later frame
            // would update the whole group.
            cameraCollector.Clear();
            // The pass over the group covers these entities as well; left in, they would be
            // updated twice.
            uiObjectPositionCollector.Clear();
            foreach (var entity in allUiObjects)
            {
                UpdateUi(entity);
            }
        }

        foreach (var entity in uiObjectPositionCollector.TakeAll())
        {
            UpdateUi(entity);
        }
    }

    private void RemoveAll(GameEntity entity)
    {
        if (!entity.hasContextUI)
        {
            return;
        }

        foreach (var data in entity.contextUI.objects)
        {
            Hide(data);
        }

        entity.RemoveContextUI();
    }

    private void UpdateUi(GameEntity entity)
    {
        // A collected entity may have lost either component since, for example in RemoveAll just
        // before.
        if (entity is not { hasContextUI: true, hasPosition: true })
        {
            return;
        }

        var objects = entity.contextUI.objects;
        // Runs backwards so that RemoveAt shifts only pieces already handled: of three, removing
        // index 1 moves piece 2 to 1, and the loop goes on with 0.
        for (var i = objects.Count - 1; i >= 0; i--)
        {
            var data = objects[i];
            // Tested before the position, so that a piece to be taken away leaves the list even
            // when its entity is off the screen or in a bubble.
            if (data.deassign)
            {
                Hide(data);
                objects.RemoveAt(i);
            }
            else if (entity.hasBubbled || !IsOnScreen(entity.position.value, data.worldOffset, out var viewportPoint))
            {
                Hide(data);
            }
            else
            {
                if (!data.isShowing)
                {
                    Show(data, entity);
                }

                data.obj!.RePosition(viewportPoint);
            }
        }
    }

    private bool IsOnScreen(Vector3 position, Vector2 offset, out Vector3 viewportPoint)
    {
        var point = camera.WorldToViewport(position.Flat() + offset);
        viewportPoint = new Vector3(point, 0);
        // The bounds themselves are out: x = 1.05 still counts, x = 1.1 does not. Only the point
        // where the piece hangs is tested, not its size.
        return point.X is > -Margin and < 1 + Margin && point.Y is > -Margin and < 1 + Margin;
    }

    private void Show(ContextUIComponent.Data data, GameEntity entity)
    {
        var node = pool.GetObject(data.id);
        // A pooled node may come from another use, so parent, scale and activity are set anew each
        // time.
        node.Parent = contextUiParent;
        node.Scale = Vector2.One;
        node.Active = true;
        var ui = node.Get<ContextUIObject>() ?? throw new InvalidOperationException($"The template '{data.id}' has no {nameof(ContextUIObject)}.");
        (data.obj, data.isShowing) = (ui, true);
        ui.Show(contextUiParent!, entity);
    }

    private void Hide(ContextUIComponent.Data data)
    {
        if (!data.isShowing)
        {
            return;
        }

        // The piece hears of it while it still has its node; only then does the node go to the
        // pool and the reference is dropped.
        data.obj!.Hide();
        pool.PoolObject(data.obj.Node);
        (data.obj, data.isShowing) = (null, false);
    }
}
