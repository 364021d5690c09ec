/*
 * Plays a hand that taps or drags where its gesture points, again and again with pauses between.
 * OnWake builds the pictures unseen, and Step then runs on two clocks: wait counts down the pause,
 * and once it is spent, time runs through one showing. At the end of a pause Begin decides whether
 * there is something to show; during the showing Place follows the gesture's points in each
 * visible frame. A finger on the screen sends it back to the pause.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows a gesture now and then, and rests while the player's own finger is at work.</summary>
public sealed class HintHand(TutorialGesture gesture) : SceneComponent, IStepped
{
    private const float FirstPause = .7f;
    private const float Pause = 1.2f;
    private const float ShowTime = 1.9f;
    private const float FadeTime = .25f;
    /// <summary>
    /// A drag starts after the fade in, at .25, and ends at 1.35, before the fade out begins at
    /// 1.65. A longer way needs a longer ShowTime too.
    /// </summary>
    private const float WayTime = 1.1f;
    private const float PressTime = .32f;
    private const float Size = 150f;

    private const float TurnTime = .6f;
    private const float HalfTurn = 180f;

    /// <summary>In units of the world.</summary>
    private const float GhostSize = .95f;

    private OpacityGroup group = null!;
    private RectNode ring = null!;
    private RectNode hand = null!;
    private Image ghost = null!;
    private float wait = FirstPause;
    private float time;
    private bool isFromAbove;
    private bool hasTurnedView;

    public TutorialGesture Gesture => gesture;

    /// <summary>Off where the view has to stay on what a hint speaks of.</summary>
    public bool MayTurnView { get; init; } = true;

    public void Step()
    {
        if (Stage.Pointers.Fingers.Count > 0)
        {
            (wait, time) = (Pause, 0f);
        }
        else if (wait > 0f)
        {
            wait -= Stage.Clock.RealDeltaTime;
            // Begin fails without a target, and also when it has just sent the view there. The
            // next try comes after .7 seconds, longer than the TurnTime of .6, so the view has
            // arrived by then.
            if (wait <= 0f && !Begin())
            {
                wait = FirstPause;
            }
        }
        else
        {
            time += Stage.Clock.RealDeltaTime;
            if (time >= ShowTime)
            {
                (wait, time) = (Pause, 0f);
            }
        }

        // Rises over the first .25 seconds and falls over the last: it is .5 at a time of .125 and
        // again at 1.775.
        group.Alpha = wait > 0f ? 0f : Math.Clamp(MathF.Min(time, ShowTime - time) / FadeTime, 0f, 1f);
        if (group.Alpha > 0f)
        {
            Place();
        }
    }

    protected override void OnWake()
    {
        var root = (RectNode)Node;
        group = root.Add(new OpacityGroup { BlocksPointers = false, Alpha = 0f });
        ghost = Kit.Picture(root, "Icons@hand", Size);
        ghost.Alpha = .6f;
        ring = Kit.Ground(root, new RingPart(), 100f, 100f, isHitTarget: false);
        hand = Kit.Icon(root, "hand", Size).Place();
    }

    private bool Begin()
    {
        if (!gesture.FindTarget() || TurnsView())
        {
            return false;
        }

        isFromAbove = gesture.IsFromAbove;
        hand.Rotation = isFromAbove ? HalfTurn : 0f;
        ghost.Node.Active = gesture.Picture is not null;
        ring.Active = gesture.Taps > 0;
        if (gesture.Picture is { } picture)
        {
            ghost.Sprite = SpriteManager.GetSprite(picture);
        }

        return true;
    }

    /// <summary>Once, to a place in the camp that is out of sight, unless a popup only covers it.</summary>
    private bool TurnsView()
    {
        var isDue = MayTurnView && !hasTurnedView && !gesture.IsSeen && UIManager.Instance is not { IsPopupOpen: true };
        if (!isDue || Contexts.sharedInstance.game is not { hasCampSession: true, cameraEntity: { hasOrthographic: true } camera })
        {
            return false;
        }

        hasTurnedView = true;
        camera.ReplaceCameraTarget(Stage.Camera!.ScreenToWorld(gesture.Points.Start), camera.orthographic.zoom, TurnTime, Easing.Functions.QuadraticEaseInOut);
        return true;
    }

    /// <summary>The fingertip lies on the spot, whatever the view does meanwhile.</summary>
    private void Place()
    {
        var (start, end) = gesture.Points;
        var way = gesture.Taps > 0 ? 1f
            : Easing.Interpolate(Math.Clamp((time - FadeTime) / WayTime, 0f, 1f), Easing.Functions.QuadraticEaseInOut);
        var display = Stage.Display;
        // Turns pixels counted from a corner into canvas units counted from the middle of the
        // display.
        var spot = (Vector2.Lerp(start, end, way) - (display.Size / 2f)) / display.Scale;
        var press = PressAt(time);
        ring.AnchoredPosition = spot;
        ring.Scale = new Vector2(1f - (.25f * press));
        ghost.Place().Size = new Vector2(GhostSize * (Stage.Camera?.PixelsPerUnit ?? 0f) / display.Scale);
        ghost.Place().AnchoredPosition = spot;
        hand.Scale = new Vector2(1f - (.12f * press));
        // At full size the offset is 11.25 and -66. It shrinks with the hand and changes sign when
        // the hand is turned by 180 degrees, or the fingertip would slip off the spot.
        hand.AnchoredPosition = spot + (new Vector2(.075f, -.44f) * Size * hand.Scale * (isFromAbove ? -1f : 1f));
    }

    /// <summary>How far the finger is down: once for each tap.</summary>
    private float PressAt(float now)
    {
        // Taps follow each other from .45 on, .32 seconds apiece: two last until 1.09, and the
        // first is fully down at .61. A drag has 0 taps, so no beat is in range and the result
        // stays 0.
        var beat = (now - .45f) / PressTime;
        return beat > 0f && beat < gesture.Taps ? MathF.Sin(MathF.PI * (beat % 1f)) : 0f;
    }
}
