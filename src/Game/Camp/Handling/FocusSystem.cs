/*
 * Runs a small state machine that moves the camera to a requested point, holds it there and brings
 * it back. A new focus entity starts the move from any state; after that, Execute goes on to the
 * next state when the camera has lost its target or the hold time is used up. Input and the main
 * canvas are switched off when leaving None and on again when the way back has ended.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Shows the player a point of the camp for a while and comes back. Input and interface are off meanwhile. Another point asked
/// for on the way takes the place of the first; the way back still leads to where the player was.
/// </summary>
public sealed class FocusSystem(Contexts contexts) : IExecuteSystem
{
    private const float TimeThere = .75f;
    private const float TimeBack = .5f;

    private readonly GameContext gameContext = contexts.game;
    private readonly InputContext inputContext = contexts.input;
    private readonly Collector<GameEntity> focusAddedCollector = contexts.game.CreateCollector(GameMatcher.Focus.Added());
    private readonly Group<GameEntity> focusGroup = contexts.game.GetGroup(GameMatcher.Focus);
    private State state;
    private Vector2 lastPosition;
    private float lastZoom;

    public enum State
    {
        None = 0,
        Focusing = 1,
        Waiting = 2,
        Unfocusing = 3,
    }

    public void Execute()
    {
        if (focusAddedCollector.Count > 0)
        {
            focusAddedCollector.Clear();
            if (focusGroup.GetSingleEntity() is { } added)
            {
                Start(added.focus);
            }

            return;
        }

        // A finished move is recognised by the missing camera target; having no camera entity
        // counts as arrived too.
        var hasArrived = gameContext.cameraEntity is not { hasCameraTarget: true };
        switch (state)
        {
            case State.Focusing when hasArrived:
                state = State.Waiting;
                break;
            case State.Waiting:
                Wait();
                break;
            case State.Unfocusing when hasArrived:
                state = State.None;
                UIManager.Instance?.EnableMainCanvas();
                inputContext.isInputDisabled = false;
                break;
        }
    }

    private void Start(FocusComponent focus)
    {
        var camera = gameContext.cameraEntity!;
        // Only the first request saves the camera and locks input. A request during a running
        // focus would otherwise store a point on the way as the place to return to.
        if (state == State.None)
        {
            inputContext.isInputDisabled = true;
            UIManager.Instance?.DisableMainCanvas();
            lastPosition = camera.position.value.Flat();
            lastZoom = camera.orthographic.zoom;
        }

        camera.ReplaceCameraTarget(focus.position.Flat(), focus.zoom, TimeThere, Easing.Functions.QuarticEaseOut);
        state = State.Focusing;
    }

    private void Wait()
    {
        foreach (var entity in focusGroup)
        {
            // Time runs down only in the Waiting state, so a duration of 2 starts to count after
            // the .75 of the way there.
            entity.focus.duration -= Stage.Current.Clock.DeltaTime;
            if (entity.focus.duration > 0f)
            {
                continue;
            }

            entity.Destroy();
            state = State.Unfocusing;
            gameContext.cameraEntity!.ReplaceCameraTarget(lastPosition, lastZoom, TimeBack, Easing.Functions.QuarticEaseOut);
        }
    }
}
