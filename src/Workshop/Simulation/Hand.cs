using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Input;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>One finger of a player without a body. Each gesture goes on by one frame at a time.</summary>
internal sealed class Hand(Stage stage, GameContext game)
{
    private const long Finger = 1;
    private const float PixelsPerFrame = 25f;
    private const int LongestDrag = 400;

    /// <summary>Where to touch an object, seen from where it stands; what stands in front hides the lower ones.</summary>
    private static readonly Vector2[] touches =
        [new(0f, .2f), new(0f, .6f), new(-.4f, .6f), new(.4f, .6f), new(0f, .95f), new(-.5f, .9f), new(.5f, .9f), new(-.5f, .1f), new(.5f, .1f), new(0f, 1.4f), new(0f, 2f)];

    private readonly List<Collider> touched = [];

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

    /// <summary>A point of the object that nothing covers; null when it is quite hidden.</summary>
    public Vector2? FindFreePoint(GameEntity entity)
    {
        foreach (var offset in touches)
        {
            var place = entity.position.value.Flat() + offset;
            stage.Physics.CircleOverlap(place, .01f, CollisionLayers.All, touched);
            var front = touched.Select(static collider => collider.Node.GetInParents<EntityLink>()?.Entity).OfType<GameEntity>()
                .FirstOrDefault(static found => found.isTappable || found.isDraggable);
            if (front == entity && !Pointers.IsOverUi(ScreenOf(place)))
            {
                return offset;
            }
        }

        return null;
    }

    /// <summary>Takes the object and lets it go over the place, which may move. Near the edge of the screen the view moves on by itself.</summary>
    public IEnumerator Drag(GameEntity entity, Vector2 grip, Func<Vector2> target)
    {
        var finger = ScreenOf(entity, grip);
        Pointers.Press(Finger, finger);
        yield return null;
        for (var frame = 0; frame < LongestDrag; frame++)
        {
            var place = Camera.WorldToScreen(target());
            var isInReach = IsInTheMiddle(place);
            var way = (isInReach ? place : EdgeTowards(place)) - finger;
            if (isInReach && way.Length() < 2f && frame > 10)
            {
                break;
            }

            finger += way.Length() > PixelsPerFrame ? Vector2.Normalize(way) * PixelsPerFrame : way;
            Pointers.Move(Finger, finger);
            yield return null;
        }

        // The object comes after the finger.
        for (var i = 0; i < 10; i++)
        {
            Pointers.Move(Finger, Camera.WorldToScreen(target()));
            yield return null;
        }

        Pointers.Lift(Finger, Camera.WorldToScreen(target()));
        yield return null;
    }

    /// <summary>Where a finger that holds something makes the view go on to the place.</summary>
    private Vector2 EdgeTowards(Vector2 place)
    {
        var middle = stage.Display.Size / 2f;
        return (middle + ((place - middle) * 4f)).Clamp(stage.Display.Size * .03f, stage.Display.Size * .97f);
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
        {
            yield return null;
        }

        Pointers.Lift(Finger, from + way);
        for (var i = 0; i < 20; i++)
        {
            yield return null;
        }
    }

    public IEnumerator Zoom(float notches)
    {
        for (var i = 0; i < Math.Abs(notches); i++)
        {
            Pointers.Scroll(stage.Display.Size / 2f, Math.Sign(notches));
            yield return null;
        }
    }

    public Vector2 ScreenOf(GameEntity entity, Vector2 offset = default) => ScreenOf(entity.position.value.Flat() + offset);

    public Vector2 ScreenOf(Vector2 place) => Camera.WorldToScreen(place);

    /// <summary>Whether a finger there touches the world, and not so near the edge that the view would run away.</summary>
    public bool IsInReach(Vector2 screen) => IsInTheMiddle(screen) && !Pointers.IsOverUi(screen);

    private bool IsInTheMiddle(Vector2 screen) => screen / stage.Display.Size is { X: > .1f and < .9f, Y: > .15f and < .85f };
}
