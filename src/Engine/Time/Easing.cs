using System.Numerics;

namespace Quorvel.Engine.Time;

/// <summary>The easing curves. Each runs from 0 to 1 while its fraction does; elastic and back overshoot on the way.</summary>
public static class Easing
{
    /// <summary>The numbers stand in saved and designed data.</summary>
    public enum Functions
    {
        Linear = 0,
        QuadraticEaseIn = 1,
        QuadraticEaseOut = 2,
        QuadraticEaseInOut = 3,
        CubicEaseIn = 4,
        CubicEaseOut = 5,
        CubicEaseInOut = 6,
        QuarticEaseIn = 7,
        QuarticEaseOut = 8,
        QuarticEaseInOut = 9,
        QuinticEaseIn = 10,
        QuinticEaseOut = 11,
        QuinticEaseInOut = 12,
        SineEaseIn = 13,
        SineEaseOut = 14,
        SineEaseInOut = 15,
        CircularEaseIn = 16,
        CircularEaseOut = 17,
        CircularEaseInOut = 18,
        ExponentialEaseIn = 19,
        ExponentialEaseOut = 20,
        ExponentialEaseInOut = 21,
        ElasticEaseIn = 22,
        ElasticEaseOut = 23,
        ElasticEaseInOut = 24,
        BackEaseIn = 25,
        BackEaseOut = 26,
        BackEaseInOut = 27,
        BounceEaseIn = 28,
        BounceEaseOut = 29,
        BounceEaseInOut = 30,
    }

    private const float BackOvershoot = 1.70158f;

    /// <summary>Fractions outside 0 to 1 count as the nearer end, so that a long frame cannot leave a curve.</summary>
    public static float Interpolate(float fraction, Functions function)
    {
        var t = float.IsNaN(fraction) ? 1f : Math.Clamp(fraction, 0f, 1f);
        if (function == Functions.Linear || t is 0f or 1f)
        {
            return t;
        }

        // After Linear the curves come in groups of three: in, out, in-out.
        var family = ((int)function - 1) / 3;
        return (((int)function - 1) % 3) switch
        {
            0 => In(family, t),
            1 => 1f - In(family, 1f - t),
            _ => t < .5f ? In(family, 2f * t) / 2f : 1f - (In(family, 2f - (2f * t)) / 2f),
        };
    }

    /// <summary>The value after <paramref name="current"/> of <paramref name="duration"/> seconds.</summary>
    public static Vector3 Vector3Tween(Vector3 start, Vector3 target, float current, float duration, Functions function) =>
        duration <= 0f || current / duration >= 1f ? target : start + ((target - start) * Interpolate(current / duration, function));

    /// <summary>On the curve from the last of three points to the first, drawn towards the one between them.</summary>
    public static Vector2 BezierTween(ReadOnlySpan<Vector2> points, float current, float duration, Functions function)
    {
        if (duration <= 0f || current / duration >= 1f)
        {
            return points[0];
        }

        var way = Interpolate(current / duration, function);
        return Vector2.Lerp(Vector2.Lerp(points[2], points[1], way), Vector2.Lerp(points[1], points[0], way), way);
    }

    private static float In(int family, float t) => family switch
    {
        0 => t * t,
        1 => t * t * t,
        2 => t * t * t * t,
        3 => t * t * t * t * t,
        4 => 1f - MathF.Cos(t * MathF.PI / 2f),
        5 => 1f - MathF.Sqrt(1f - (t * t)),
        6 => MathF.Pow(2f, 10f * (t - 1f)),
        7 => -MathF.Pow(2f, 10f * (t - 1f)) * MathF.Sin((t - 1.075f) * 2f * MathF.PI / .3f),
        8 => t * t * (((BackOvershoot + 1f) * t) - BackOvershoot),
        9 => 1f - Bounce(1f - t),
        _ => throw new ArgumentOutOfRangeException(nameof(family)),
    };

    private static float Bounce(float t)
    {
        const float Strength = 7.5625f;
        const float Length = 2.75f;
        return t switch
        {
            < 1f / Length => Strength * t * t,
            < 2f / Length => (Strength * (t - (1.5f / Length)) * (t - (1.5f / Length))) + .75f,
            < 2.5f / Length => (Strength * (t - (2.25f / Length)) * (t - (2.25f / Length))) + .9375f,
            _ => (Strength * (t - (2.625f / Length)) * (t - (2.625f / Length))) + .984375f,
        };
    }
}
