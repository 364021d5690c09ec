using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Base of all systems that answer to fingers: each event of a frame reaches the system's hooks once, in the order in
/// which it happened. A hook that fails loses the rest of its frame's events, never those of later frames.
/// </summary>
/// <typeparam name="T">The kind of entity that <see cref="GetObject"/> finds.</typeparam>
public abstract class InputSystem<T>(Contexts contexts) : IInitializeSystem, IExecuteSystem, ITearDownSystem
    where T : Entity
{
    private const int MostColliders = 10;
    private const float DefaultDpi = 160f;

    private static readonly Comparison<InputEntity> oldestFirst = static (a, b) => a.creationIndex.CompareTo(b.creationIndex);

    protected readonly InputContext inputContext = contexts.input;
    protected readonly GameContext gameContext = contexts.game;

    private readonly List<Collider> buffer = new(MostColliders);
    private readonly List<InputEntity> delivered = [];
    private Collector<InputEntity>? collector;
    private Collector<InputEntity>? pinchCollector;
    private Collector<InputEntity>? doubleTapCollector;

    /// <summary>Off: the events of this frame are lost for this system.</summary>
    protected abstract bool Filter { get; }

    /// <summary>The way on the screen, in pixels and squared, from which a press is a drag.</summary>
    protected static float DragThresholdSqr
    {
        get
        {
            var threshold = MathF.Round(GetScreenDpi() / 100f * 20f);
            return threshold * threshold;
        }
    }

    public void Initialize()
    {
        collector = inputContext.CreateCollector(
            InputMatcher.AnyOf(InputMatcher.FingerDown, InputMatcher.FingerSet, InputMatcher.FingerUp).NoneOf(InputMatcher.InputDestroy).Added());
        pinchCollector = inputContext.CreateCollector(InputMatcher.AllOf(InputMatcher.FingerPinch).NoneOf(InputMatcher.InputDestroy).Added());
        doubleTapCollector = inputContext.CreateCollector(InputMatcher.AllOf(InputMatcher.DoubleTap).NoneOf(InputMatcher.InputDestroy).Added());
        AfterInitialize();
    }

    public void Execute()
    {
        if (Take(pinchCollector!) && Filter)
        {
            foreach (var entity in delivered)
            {
                if (IsOpen(entity))
                {
                    OnPinch(entity);
                }
            }
        }

        if (Take(collector!) && Filter)
        {
            delivered.Sort(oldestFirst);
            foreach (var entity in delivered)
            {
                Deliver(entity);
            }
        }

        if (Take(doubleTapCollector!) && Filter)
        {
            foreach (var entity in delivered)
            {
                if (IsOpen(entity) && !entity.finger.isOverGUI())
                {
                    OnDoubleTap(entity);
                }
            }
        }

        AfterExecute();
    }

    public void TearDown()
    {
        collector?.Stop();
        pinchCollector?.Stop();
        doubleTapCollector?.Stop();
    }

    protected virtual void AfterInitialize()
    {
    }

    protected virtual void OnDown(InputEntity entity)
    {
    }

    protected virtual void OnDrag(InputEntity entity)
    {
    }

    protected virtual void OnUp(InputEntity entity)
    {
    }

    protected virtual void OnPinch(InputEntity entity)
    {
    }

    protected virtual void OnDoubleTap(InputEntity entity)
    {
    }

    /// <summary>Runs in every frame, after the events.</summary>
    protected virtual void AfterExecute()
    {
    }

    /// <summary>The front-most entity under a point of the world that meets the condition.</summary>
    /// <remarks>The boxes of things reach beyond their drawings, and count only where nothing is drawn.</remarks>
    protected T? GetObject(Vector2 worldPosition, Func<T, bool> condition, float radius)
    {
        Stage.Current.Physics.CircleOverlap(worldPosition, radius, CollisionLayers.All, buffer);
        T? nearest = null;
        for (var i = 0; i < Math.Min(buffer.Count, MostColliders); i++)
        {
            if (buffer[i].Node.GetInParents<EntityLink>() is not { Entity: T entity } link || !condition(entity))
            {
                continue;
            }

            if (link.Node.Get<CampObjectViewController>()?.IsSeenAt(worldPosition) == true)
            {
                return entity;
            }

            nearest ??= entity;
        }

        return nearest;
    }

    /// <summary>Not every screen knows its own.</summary>
    private static float GetScreenDpi() => Stage.Current.Display.DotsPerInch is var dpi and not 0f ? dpi : DefaultDpi;

    /// <summary>Empties the collector before anything is delivered, so that a failing hook never meets the same event again.</summary>
    private bool Take(Collector<InputEntity> events)
    {
        delivered.Clear();
        if (events.Count == 0)
        {
            return false;
        }

        events.CopyTo(delivered);
        events.Clear();
        return true;
    }

    private void Deliver(InputEntity entity)
    {
        if (!IsOpen(entity))
        {
            return;
        }

        if (entity.isFingerUp)
        {
            OnUp(entity);
        }
        else if (!entity.isFingerDown)
        {
            OnDrag(entity);
        }
        else if (!entity.finger.isOverGUI())
        {
            OnDown(entity);
        }
    }

    /// <summary>What an earlier frame left over may have been destroyed meanwhile.</summary>
    private bool IsOpen(InputEntity entity) => entity is { isEnabled: true, isInputDestroy: false } && !inputContext.isInputDisabled;
}
