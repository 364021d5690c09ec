using System.Collections;
using System.Numerics;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge.DevTools;

/// <summary>One finger of a player without a body. Each gesture goes on by one frame at a time.</summary>
public sealed class Hand(Stage stage, GameContext game)
{
    private const long Finger = 1;
    private const float PixelsPerFrame = 40f;

    private Pointers Pointers => stage.Pointers;

    private Quorvel.Engine.Drawing.Camera Camera => game.camera.comp;

    public IEnumerator Tap(Func<Vector2> screen, int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            Pointers.Press(Finger, screen());
            yield return null;
            yield return null;
            Pointers.Lift(Finger, screen());
            yield return null;
            yield return null;
        }
    }

    public IEnumerator TapOn(GameEntity entity, int times = 1) => Tap(() => ScreenOf(entity), times);

    /// <summary>Takes the object and lets it go over the place. The camera may move meanwhile.</summary>
    public IEnumerator Drag(GameEntity entity, Vector2 target)
    {
        var finger = ScreenOf(entity);
        Pointers.Press(Finger, finger);
        yield return null;
        for (var frame = 0; frame < 300; frame++)
        {
            var way = Camera.WorldToScreen(target) - finger;
            if (way.Length() < 2f && frame > 10)
                break;
            finger += way.Length() > PixelsPerFrame ? Vector2.Normalize(way) * PixelsPerFrame : way;
            Pointers.Move(Finger, finger);
            yield return null;
        }

        // The object comes after the finger.
        for (var i = 0; i < 10; i++)
        {
            Pointers.Move(Finger, Camera.WorldToScreen(target));
            yield return null;
        }

        Pointers.Lift(Finger, Camera.WorldToScreen(target));
        yield return null;
    }

    /// <summary>Moves the view by dragging bare ground.</summary>
    public IEnumerator Pan(Vector2 from, Vector2 way)
    {
        Pointers.Press(Finger, from);
        yield return null;
        const int Steps = 20;
        for (var i = 1; i <= Steps; i++)
        {
            Pointers.Move(Finger, from + (way * i / Steps));
            yield return null;
        }

        // A finger that rests before it lifts does not throw the view.
        for (var i = 0; i < 10; i++)
            yield return null;
        Pointers.Lift(Finger, from + way);
        for (var i = 0; i < 20; i++)
            yield return null;
    }

    public IEnumerator Zoom(float notches)
    {
        for (var i = 0; i < Math.Abs(notches); i++)
        {
            Pointers.Scroll(stage.Display.Size / 2f, Math.Sign(notches));
            yield return null;
        }
    }

    public Vector2 ScreenOf(GameEntity entity) => Camera.WorldToScreen(new Vector2(entity.position.value.X, entity.position.value.Y));

    /// <summary>Whether a finger there touches the world, and not so near the edge that the view would run away.</summary>
    public bool IsInReach(Vector2 screen)
    {
        var place = screen / stage.Display.Size;
        return place is { X: > .1f and < .9f, Y: > .15f and < .85f } && !Pointers.IsOverUi(screen);
    }
}
