using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>Pictures that lie over each other by their order, and those of one order by their height in the world.</summary>
internal sealed class PictureHeap
{
    private readonly List<SpriteRenderer> all = [];
    private readonly List<SpriteRenderer> seen = [];
    private readonly List<Box> places = [];

    public int Count => all.Count;

    public void Add(SpriteRenderer picture) => all.Add(picture);

    public bool Remove(SpriteRenderer picture) => all.Remove(picture);

    /// <summary>One by one, as far as the pixels show them.</summary>
    public void Draw(SKCanvas canvas, SKRectI pixels, in Matrix3x2 toPixels)
    {
        Matrix3x2.Invert(toPixels, out var toWorld);
        var area = new Box(new Vector2(pixels.Left, pixels.Top), new Vector2(pixels.Right, pixels.Bottom)).Transform(toWorld);
        seen.Clear();
        foreach (var picture in all)
        {
            if (picture.IsLive && picture.WorldBox.Touches(area))
            {
                seen.Add(picture);
            }
        }

        seen.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : b.Node.WorldMatrix.M32.CompareTo(a.Node.WorldMatrix.M32));
        foreach (var picture in seen)
        {
            picture.Draw(canvas, toPixels);
        }
    }

    /// <summary>Call it before <see cref="AreIn"/>, which is asked for many places.</summary>
    public void Measure()
    {
        places.Clear();
        foreach (var picture in all)
        {
            if (picture.IsLive)
            {
                places.Add(picture.WorldBox);
            }
        }
    }

    public bool AreIn(Box area) => places.Exists(place => place.Touches(area));
}
