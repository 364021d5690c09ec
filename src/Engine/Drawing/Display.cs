using System.Numerics;

namespace Quorvel.Engine.Drawing;

/// <summary>What shows the game, in pixels: the whole of any window. Positions on it have (0, 0) at the lower left.</summary>
public sealed class Display
{
    /// <summary>The least size of the interface's canvas. Nothing of the interface may need more.</summary>
    private static readonly Vector2 LeastCanvas = new(1125f, 2000f);

    public int Width { get; private set; } = 1125;

    public int Height { get; private set; } = 2436;

    public float DotsPerInch { get; private set; } = 96f;

    public float Aspect => (float)Width / Height;

    public Vector2 Size => new(Width, Height);

    /// <summary>Pixels for each unit of the interface's canvas.</summary>
    public float Scale { get; private set; } = 1f;

    /// <summary>How many pictures it has shown so far.</summary>
    public long Pictures { get; internal set; }

    /// <summary>Size or density changed; everything already has its new value.</summary>
    public event Action? Changed;

    public void Resize(int width, int height, float dotsPerInch = 96f)
    {
        (width, height) = (Math.Max(width, 1), Math.Max(height, 1));
        Set(width, height, MathF.Min(width / LeastCanvas.X, height / LeastCanvas.Y), dotsPerInch);
    }

    /// <summary>For single pictures: any shape, with one pixel for each unit of the interface's canvas.</summary>
    public void Frame(int width, int height) => Set(width, height, 1f, 96f);

    /// <summary>From pixels of the window, y down, to a position on the display.</summary>
    public Vector2 FromWindow(float x, float y) => new(x, Height - y);

    /// <summary>From positions on the display to the window's pixels, y down.</summary>
    public Matrix3x2 ToWindow => new(1f, 0f, 0f, -1f, 0f, Height);

    private void Set(int width, int height, float scale, float dotsPerInch)
    {
        if ((width, height, scale, dotsPerInch) != (Width, Height, Scale, DotsPerInch))
        {
            (Width, Height, Scale, DotsPerInch) = (width, height, scale, dotsPerInch);
            Changed?.Invoke();
        }
    }
}
