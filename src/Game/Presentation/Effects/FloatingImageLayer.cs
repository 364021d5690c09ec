/*
 * Moves pooled images along curves from a screen point to a point of the canvas and calls back
 * when each one lands. FloatingImageManager calls Start once per image; Step then advances the
 * active ones, and a landed image goes to the free stack of its template before its callback runs.
 * Because images are reused, Start has to set everything that an earlier flight may have changed.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>The images in flight over the interface. Those of a kind are used again and again.</summary>
internal sealed class FloatingImageLayer : SceneComponent, IStepped
{
    private readonly List<FloatingImage> activeImages = [];
    private readonly Dictionary<Template, Stack<FloatingImage>> free = [];

    public void Start(
        Template kind, Vector2 screenStart, Vector2 end, float spread, float speed, bool scaleDown, object? metadata, Action onArrival)
    {
        if (!FreeImages(kind).TryPop(out var image))
        {
            // The root of a template must be a RectNode, or this cast throws.
            image = new FloatingImage(kind, (RectNode)kind.Create());
            image.Node.Parent = Node;
        }

        // The middle point lies within spread of the start, so images that leave together take
        // different ways to the same end.
        var (start, points) = (PointAt(screenStart), image.Points);
        (points[0], points[1], points[2]) = (end, start + (RandomSource.Shared.PointInCircle() * spread), start);
        // The time comes from the two straight legs, not from the curve between them: legs of 300
        // and 600 units at a speed of 900 take one second.
        image.Duration = (Vector2.Distance(points[0], points[1]) + Vector2.Distance(points[1], points[2])) / speed;
        (image.Elapsed, image.ScaleDown, image.OnArrival) = (0f, scaleDown, onArrival);
        image.Node.Get<FloatingImageManager.IFloatingImageView>()?.Init(metadata);
        image.Node.Scale = Vector2.One;
        image.Node.AnchoredPosition = start;
        image.Node.Active = true;
        activeImages.Add(image);
    }

    /// <summary>From the display's pixels to units from the layer's middle.</summary>
    public Vector2 PointAt(Vector2 screenPoint)
    {
        var rect = this.Place();
        rect.TryToFraction(screenPoint, out var fraction);
        // The middle of the layer becomes zero: at a width of 1000, a fraction of .75 gives 250.
        return (fraction - new Vector2(.5f)) * rect.Size;
    }

    public void Step()
    {
        // Runs backwards because landed images are removed on the way. Images that a callback
        // starts are appended behind the index and first move in the next step.
        for (var i = activeImages.Count - 1; i >= 0; i--)
        {
            var image = activeImages[i];
            // A flight without length has a duration of 0 and counts as finished, which also
            // avoids dividing by zero.
            var f = image.Duration > 0f ? Math.Min(image.Elapsed / image.Duration, 1f) : 1f;
            image.Node.AnchoredPosition = Easing.BezierTween(image.Points, image.Elapsed, image.Duration, Easing.Functions.Linear);
            if (image.ScaleDown)
            {
                image.Node.Scale = new Vector2(1f - (.7f * Easing.Interpolate(f, Easing.Functions.ElasticEaseIn)));
            }

            image.Elapsed += Stage.Clock.DeltaTime;
            if (f < 1f)
            {
                continue;
            }

            // The image leaves the list before the callback, which may start another flight with
            // this very image.
            activeImages.RemoveAt(i);
            PutAside(image);
            image.OnArrival?.Invoke();
        }
    }

    /// <summary>None arrives any more.</summary>
    public void Clear()
    {
        activeImages.ForEach(PutAside);
        activeImages.Clear();
    }

    private void PutAside(FloatingImage image)
    {
        image.Node.Active = false;
        FreeImages(image.Kind).Push(image);
    }

    private Stack<FloatingImage> FreeImages(Template kind)
    {
        if (!free.TryGetValue(kind, out var images))
        {
            free.Add(kind, images = []);
        }

        return images;
    }

    private sealed class FloatingImage(Template kind, RectNode node)
    {
        public Template Kind { get; } = kind;

        public RectNode Node { get; } = node;

        /// <summary>Where it ends, what draws it aside, and where it begins.</summary>
        public Vector2[] Points { get; } = new Vector2[3];

        public float Elapsed { get; set; }

        public float Duration { get; set; }

        public bool ScaleDown { get; set; }

        public Action? OnArrival { get; set; }
    }
}
