using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>A window into the night, where a hill under slow beams of light waits for something to admire.</summary>
public static class PictureWindow
{
    public const float HillHeight = 150f;

    private static readonly (float X, float Y, float Size)[] Stars = [(-.3f, .26f, 56f), (.3f, .33f, 76f), (.22f, .41f, 36f), (-.37f, -.1f, 40f), (.36f, -.06f, 44f)];

    /// <summary>Answers the node that things in the window hang on.</summary>
    public static RectNode Create(SceneNode parent, float width, float height)
    {
        var window = Kit.Ground(parent, new SkyPart(), width, height, isHitTarget: false, "Window");
        var inside = window.AddRect("Inside").Fill();
        inside.Add(new ClipArea { Radius = Theme.Radius.Panel });
        AddRays(inside, 1.25f * width).At(Corner.Center, 0f, -.06f * height);
        foreach (var (x, y, size) in Stars)
        {
            Kit.Ground(inside, new SparklePart(), size, size, isHitTarget: false).At(Corner.Center, x * width, y * height)
                .Add(new Twinkle(x));
        }

        Kit.Ground(inside, new HillPart(), width, HillHeight, isHitTarget: false).At(Corner.Bottom);
        Kit.Ground(window, new SkyEdgePart(), width, height, isHitTarget: false);
        return inside;
    }

    /// <summary>Beams that turn slowly, for rewards.</summary>
    public static RectNode AddRays(SceneNode parent, float size)
    {
        var rays = Kit.Ground(parent, new RaysPart(), size, size, isHitTarget: false, "Rays");
        rays.Add(new LoadingIndicator(6f));
        return rays;
    }
}
