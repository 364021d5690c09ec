using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>A sensor that tells how fast the device is being turned.</summary>
public interface IGyroscope
{
    bool IsEnabled { get; set; }

    Vector3 RotationRate { get; }
}

/// <summary>How far something may tilt, in degrees.</summary>
public readonly record struct TiltLimits(int left, int right, int top, int bottom);

/// <summary>Tilts its node as the device is turned. Seen from the front, a tilted thing is shorter.</summary>
public sealed class GyroController(TiltLimits limits, IGyroscope? gyroscope = null) : SceneComponent, IStepped
{
    private bool isEnabled;
    private float x;
    private float y;

    /// <summary>Degrees about the axes to the right and upwards.</summary>
    public Vector2 Tilt { get; private set; }

    public bool IsSupported() => gyroscope is not null;

    public void Enable()
    {
        if (gyroscope is not null)
        {
            Switch(gyroscope, true);
        }
    }

    public void Disable()
    {
        if (gyroscope is not null && Enabled)
        {
            Switch(gyroscope, false);
        }
    }

    public void Step()
    {
        if (!isEnabled)
        {
            return;
        }

        // What is turned beyond the limits has to be turned back first.
        (x, y) = (x + gyroscope!.RotationRate.X, y + gyroscope.RotationRate.Y);
        Show(new Vector2(Math.Clamp(x, limits.left, limits.right), Math.Clamp(y, limits.bottom, limits.top)));
    }

    private void Switch(IGyroscope sensor, bool on)
    {
        (x, y, isEnabled, sensor.IsEnabled) = (0f, 0f, on, on);
        Show(Vector2.Zero);
    }

    private void Show(Vector2 tilt)
    {
        Tilt = tilt;
        Node.Scale = new Vector2(MathF.Cos(tilt.Y * MathF.PI / 180f), MathF.Cos(tilt.X * MathF.PI / 180f));
    }
}
