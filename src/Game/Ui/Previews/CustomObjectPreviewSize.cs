using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>On the template of an object: how its pictures are framed, if not by all that it shows.</summary>
public sealed class CustomObjectPreviewSize : SceneComponent
{
    /// <summary>Seen from the object's place.</summary>
    public Data rect { get; init; } = new(-1f, 1f, -1f, 1f);

    /// <summary>Cuts the picture there. Otherwise it shows everything and is only placed as if it ended there.</summary>
    public bool crop { get; init; }

    public readonly record struct Data(float xMin, float xMax, float yMin, float yMax)
    {
        public Data(Vector2 min, Vector2 max)
            : this(min.X, max.X, min.Y, max.Y)
        {
        }

        public Vector2 min => new(xMin, yMin);

        public Vector2 max => new(xMax, yMax);

        public float width => xMax - xMin;

        public float height => yMax - yMin;

        public Vector2 size => new(width, height);

        public Vector2 offset => (min + max) / 2f;

        internal Box ToBox(Vector2 place) => new(place + min, place + max);
    }
}
