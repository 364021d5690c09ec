using System.Numerics;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// The part of the window that shows the game, in pixels. It is upright: from 9:21 to 3:4 it fills the window; a wider
/// window keeps a 3:4 view in its middle, a narrower one a 9:21 view. Positions on it have (0, 0) at the lower left.
/// </summary>
public sealed class Display
{
    private const float Narrowest = 9f / 21f;
    private const float Widest = 3f / 4f;

    public int Width { get; private set; } = 1125;

    public int Height { get; private set; } = 2436;

    /// <summary>Pixels of the window to the left of the view, and as many to its right.</summary>
    public int Left { get; private set; }

    /// <summary>Pixels of the window above the view, and as many below.</summary>
    public int Top { get; private set; }

    public int WindowWidth { get; private set; } = 1125;

    public int WindowHeight { get; private set; } = 2436;

    public float DotsPerInch { get; private set; } = 96f;

    public float Aspect => (float)Width / Height;

    public Vector2 Size => new(Width, Height);

    /// <summary>Pixels for each unit of the interface's canvas, which is 1125 wide and 2000 high at least.</summary>
    public float Scale { get; private set; } = 1f;

    /// <summary>Size or density changed; everything already has its new value.</summary>
    public event Action? Changed;

    public void Resize(int windowWidth, int windowHeight, float dotsPerInch = 96f)
    {
        windowWidth = Math.Max(windowWidth, 1);
        windowHeight = Math.Max(windowHeight, 1);
        var width = Math.Max(Math.Min(windowWidth, (int)MathF.Round(windowHeight * Widest)), 1);
        var height = Math.Max(Math.Min(windowHeight, (int)MathF.Round(windowWidth / Narrowest)), 1);
        Set(windowWidth, windowHeight, width, height, MathF.Min(width / 1125f, height / 2000f), dotsPerInch);
    }

    /// <summary>For single pictures: any shape, with one pixel for each unit of the interface's canvas.</summary>
    public void Frame(int width, int height) => Set(width, height, width, height, 1f, 96f);

    /// <summary>From pixels of the window, y down, to a position on the display.</summary>
    public Vector2 FromWindow(float x, float y) => new(x - Left, Top + Height - y);

    /// <summary>From positions on the display to the window's pixels, y down.</summary>
    public Matrix3x2 ToWindow => new(1f, 0f, 0f, -1f, Left, Top + Height);

    private void Set(int windowWidth, int windowHeight, int width, int height, float scale, float dotsPerInch)
    {
        if ((windowWidth, windowHeight, width, height, scale, dotsPerInch) == (WindowWidth, WindowHeight, Width, Height, Scale, DotsPerInch))
        {
            return;
        }

        (WindowWidth, WindowHeight, Width, Height, Scale, DotsPerInch) = (windowWidth, windowHeight, width, height, scale, dotsPerInch);
        Left = (windowWidth - width) / 2;
        Top = (windowHeight - height) / 2;
        Changed?.Invoke();
    }
}
