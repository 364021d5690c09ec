using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Gives a part of the interface a name, so that the tutorial can light it and point at it.</summary>
public sealed class TutorialPlace(string id) : SceneComponent
{
    /// <summary>Those on screen.</summary>
    private static readonly List<TutorialPlace> places = [];

    public string Id { get; set; } = id;

    /// <summary>What the place covers, in pixels of the display.</summary>
    public Box Area
    {
        get
        {
            var rect = (RectNode)Node;
            return new Box(rect.PointAt(Vector2.Zero), rect.PointAt(Vector2.One));
        }
    }

    /// <summary>The uppermost of that name; null when there is none to be seen.</summary>
    public static TutorialPlace? Find(string id)
    {
        TutorialPlace? found = null;
        foreach (var place in places)
        {
            if (place.Id == id && place.Stage == Stage.Current && (found is null || place.Area.Min.Y > found.Area.Min.Y))
            {
                found = place;
            }
        }

        return found;
    }

    protected override void OnEnable() => places.Add(this);

    protected override void OnDisable() => places.Remove(this);
}
