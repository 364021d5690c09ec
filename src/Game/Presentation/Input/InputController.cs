using System.Numerics;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Turns what fingers do into entities of the input context, which live for one frame. Nothing else in the game's world
/// listens to the pointers. One finger at a time presses, holds and lifts; two together pinch.
/// </summary>
public sealed class InputController : SceneComponent
{
    /// <summary>Change of the distance between two fingers, in pixels, that counts as a pinch of 1.</summary>
    private const float PixelsPerPinch = 200f;
    private const float PinchPerNotch = .1f;

    private Finger? inputFinger;
    private Func<bool>? isInputFingerOverUi;

    private static InputContext InputContext => Contexts.sharedInstance.input;

    protected override void OnEnable()
    {
        var pointers = Stage.Pointers;
        pointers.Pressed += OnFingerDown;
        pointers.Held += OnFingerSet;
        pointers.Lifted += OnFingerUp;
        pointers.Tapped += OnTap;
        pointers.Gesture += OnGesture;
        pointers.Wheel += OnWheel;
    }

    protected override void OnDisable()
    {
        var pointers = Stage.Pointers;
        pointers.Pressed -= OnFingerDown;
        pointers.Held -= OnFingerSet;
        pointers.Lifted -= OnFingerUp;
        pointers.Tapped -= OnTap;
        pointers.Gesture -= OnGesture;
        pointers.Wheel -= OnWheel;

        // Its end will not be heard, and it must not keep out all later ones.
        inputFinger = null;
    }

    private void OnFingerDown(Finger finger)
    {
        if (inputFinger is not null)
        {
            return;
        }

        inputFinger = finger;
        isInputFingerOverUi = () => finger.IsOverUi;
        CreateInputEntity(finger, isInputFingerOverUi).isFingerDown = true;
    }

    private void OnFingerSet(Finger finger)
    {
        if (finger == inputFinger)
        {
            CreateInputEntity(finger, isInputFingerOverUi!).isFingerSet = true;
        }
    }

    private void OnFingerUp(Finger finger)
    {
        if (finger != inputFinger)
        {
            return;
        }

        CreateInputEntity(finger, isInputFingerOverUi!).isFingerUp = true;
        inputFinger = null;
    }

    private void OnTap(Finger finger)
    {
        if (finger.TapCount == 2)
        {
            CreateInputEntity(finger, () => finger.IsOverUi).isDoubleTap = true;
        }
    }

    private void OnGesture(IReadOnlyList<Finger> fingers)
    {
        if (fingers.Count != 2 || fingers[0].IsOverUi || fingers[1].IsOverUi)
        {
            return;
        }

        var before = Vector2.Distance(fingers[0].LastPosition, fingers[1].LastPosition);
        var now = Vector2.Distance(fingers[0].Position, fingers[1].Position);
        InputContext.CreateEntity().AddFingerPinch((before - now) / PixelsPerPinch);
    }

    /// <summary>A pinch that also knows the pointer's place, which stays where it is.</summary>
    private void OnWheel(Vector2 position, float notches)
    {
        if (!Stage.Pointers.IsOverUi(position))
        {
            CreateInputEntity(position, static () => false).AddFingerPinch(-notches * PinchPerNotch);
        }
    }

    private InputEntity CreateInputEntity(Finger finger, Func<bool> isOverUi) => CreateInputEntity(finger.Position, isOverUi);

    private InputEntity CreateInputEntity(Vector2 position, Func<bool> isOverUi)
    {
        var point = Stage.Camera is { } camera
            ? new Vector3(camera.ScreenToWorld(position), camera.Node.WorldDepth + 1f)
            : Vector3.Zero;
        var entity = InputContext.CreateEntity();
        entity.AddFinger(position, point, isOverUi);
        return entity;
    }
}
