using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// Looks straight at the world, without perspective. The one that was enabled last is the stage's camera.
/// Positions on the screen are the display's pixels, (0, 0) at the lower left; the viewport runs from (0, 0) to (1, 1).
/// </summary>
public sealed class Camera : SceneComponent
{
    /// <summary>Half the height that is seen, in world units.</summary>
    public float Size { get; set; } = 8.33f;

    /// <summary>Fills the display behind the world; none for a plain gradient.</summary>
    public Sprite? Backdrop { get; set; }

    /// <summary>Moves the picture by so much of the world, and nothing else: pointers and systems don't feel it.</summary>
    public Vector2 Shake { get; set; }

    public float Aspect => Stage.Display.Aspect;

    public Vector2 Position
    {
        get => Node.WorldMatrix.Translation;
        set => Node.WorldPosition = new Vector3(value, Node.WorldDepth);
    }

    /// <summary>Half of what is seen.</summary>
    public Vector2 HalfExtent => new(Size * Aspect, Size);

    public float PixelsPerUnit => Stage.Display.Height / (2f * Size);

    /// <summary>From the world to the display's pixels.</summary>
    public Matrix3x2 ToScreen
    {
        get
        {
            var scale = PixelsPerUnit;
            return new Matrix3x2(scale, 0f, 0f, scale, 0f, 0f) * Matrix3x2.CreateTranslation((Stage.Display.Size / 2f) - ((Position + Shake) * scale));
        }
    }

    public Vector2 WorldToScreen(Vector2 world) => ((world - Position) * PixelsPerUnit) + (Stage.Display.Size / 2f);

    public Vector2 ScreenToWorld(Vector2 screen) => ((screen - (Stage.Display.Size / 2f)) / PixelsPerUnit) + Position;

    public Vector2 ScreenToViewport(Vector2 screen) => screen / Stage.Display.Size;

    public Vector2 ViewportToWorld(Vector2 viewport) => Position + ((viewport - new Vector2(.5f)) * 2f * HalfExtent);

    public Vector2 WorldToViewport(Vector2 world) => ((world - Position) / (2f * HalfExtent)) + new Vector2(.5f);

    protected override void OnEnable() => Stage.Camera = this;

    protected override void OnDisable()
    {
        if (Stage.Camera == this)
        {
            Stage.Camera = null;
        }
    }
}
