using System.Numerics;

namespace Quorvel.Engine.Drawing;

/// <summary>
/// A small movement that a picture makes by itself. It follows from the clock alone, so it costs nothing while the
/// picture is out of sight, and many pictures can share one.
/// </summary>
public abstract class PictureMotion
{
    /// <summary>How the picture is changed about its anchor, y up. Seconds, and the picture's place in the world.</summary>
    public abstract Matrix3x2 ShapeAt(float time, Vector2 place);

    /// <summary>How much of it shows.</summary>
    public virtual float AlphaAt(float time, Vector2 place) => 1f;
}
