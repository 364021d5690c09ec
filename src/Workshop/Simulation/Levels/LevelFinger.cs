using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The finger of a player of levels. It only gets to what is on the screen and not under a button.</summary>
internal sealed class LevelFinger(Stage stage, LevelSight sight)
{
    private const long Id = 1;
    private const float SecondsBetweenTaps = .34f;

    private readonly Quorvel.Engine.Drawing.Camera camera = LevelArena.Context.camera.comp;
    private Vector2? pressed;
    private float sinceTap;

    public bool IsReady => sinceTap >= SecondsBetweenTaps;

    /// <summary>Call it before each frame.</summary>
    public void Step(float seconds)
    {
        sinceTap += seconds;
        if (pressed is { } place)
        {
            stage.Pointers.Lift(Id, place);
            pressed = null;
        }
    }

    public bool CanTap(Vector2 place) => sight.IsOnScreen(place) && !stage.Pointers.IsOverUi(camera.WorldToScreen(place));

    /// <summary>False when the place is out of reach.</summary>
    public bool Tap(Vector2 place)
    {
        if (!CanTap(place))
        {
            return false;
        }

        sinceTap = 0;
        pressed = camera.WorldToScreen(place);
        stage.Pointers.Press(Id, pressed.Value);
        return true;
    }
}
