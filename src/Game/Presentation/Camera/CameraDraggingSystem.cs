/*
 * Turns finger movement into requests for a camera position, which CameraBoundsSystem then limits,
 * with some stretch because they are flexible. OnDown decides whether this touch drags, OnDrag
 * measures the pull, and OnUp hands the last pull to AfterExecute, which repeats it ever more
 * weakly.
 */
using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>Lets the player pull the camp along; after the finger has left, the view glides on.</summary>
public sealed class CameraDraggingSystem(Contexts contexts) : InputSystem<GameEntity>(contexts)
{
    private const float Friction = 1.1f;
    private const float SlowestGlide = .05f;

    private Vector2 worldDelta;
    private Vector2 lastFingerWorldPosition;
    private bool fingerMoved;
    private float floatSpeed;
    private bool isDragging;

    protected override bool Filter => gameContext.CanPlayerMoveCamera();

    protected override void OnDown(InputEntity entity)
    {
        // A finger on a thing is there to lift it.
        isDragging = GetObject(entity.WorldPoint(), Touchable.IsDraggable, Touchable.Radius) is null;
        worldDelta = Vector2.Zero;
        lastFingerWorldPosition = entity.WorldPoint();
        fingerMoved = false;
        floatSpeed = 0f;
    }

    /// <summary>The point of the world that was grabbed stays under the finger.</summary>
    protected override void OnDrag(InputEntity entity)
    {
        if (!isDragging)
        {
            return;
        }

        fingerMoved = false;
        // The grabbed point is not updated while dragging, as moving the camera brings it back
        // under the finger: grabbed at x 3 and now over 5, the pull is 2 and the camera goes 2 to
        // the left.
        worldDelta = entity.WorldPoint() - lastFingerWorldPosition;
        Request(worldDelta);
    }

    protected override void OnUp(InputEntity entity)
    {
        if (!isDragging)
        {
            return;
        }

        fingerMoved = true;
        isDragging = false;
        floatSpeed = 1f;
    }

    protected override void AfterExecute()
    {
        if (!Filter)
        {
            // Losing permission also ends the current drag; only a new touch can start another.
            worldDelta = Vector2.Zero;
            isDragging = false;
            fingerMoved = false;
        }
        else if (fingerMoved && (MathF.Abs(worldDelta.X) > SlowestGlide || MathF.Abs(worldDelta.Y) > SlowestGlide))
        {
            // The steps shrink from the last pull to about 0.91 of it, then 0.83, and so on per
            // call.
            floatSpeed /= Friction;
            Request(worldDelta * floatSpeed);
        }
    }

    private void Request(Vector2 move)
    {
        var entity = gameContext.cameraEntity!;
        entity.ReplaceCameraPosition(entity.position.value - new Vector3(move, 0f), true);
    }
}
