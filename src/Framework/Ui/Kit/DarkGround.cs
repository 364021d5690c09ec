using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>
/// The shade behind the topmost popup. The popup layer moves and switches its node; this draws the shade there and lets
/// it fade, also after the node was switched off.
/// </summary>
public sealed class DarkGround : SceneComponent, ILateStepped
{
    private readonly SceneNode ground;
    private readonly Graphic shade;

    private DarkGround(SceneNode ground, Graphic shade) => (this.ground, this.shade) = (ground, shade);

    /// <summary>Answers the node for the popup layer, which catches all touches while it is active.</summary>
    public static RectNode Create(SceneNode firstContainer, SceneNode host)
    {
        var ground = firstContainer.AddRect("DarkGround").Fill();
        ground.Add(new HitArea());
        ground.Active = false;
        var shade = firstContainer.AddRect("Shade").Fill().Add(new Shape(new DarkGroundPart()) { Alpha = 0f });
        host.Add(new DarkGround(ground, shade));
        host.Add(new Curtain(shade));
        return ground;
    }

    public void LateStep()
    {
        var step = Stage.Clock.RealDeltaTime / Theme.Time.DarkGround;
        shade.Alpha += ground.Active ? step : -step;
        if (!ground.Active || IsInPlace())
        {
            return;
        }

        shade.Node.Parent = ground.Parent;
        shade.Node.SiblingIndex = int.MaxValue;
        shade.Node.SiblingIndex = ground.SiblingIndex;
    }

    private bool IsInPlace()
    {
        if (shade.Node.Parent != ground.Parent)
        {
            return false;
        }

        var siblings = ground.Parent!.Children;
        for (var i = 1; i < siblings.Count; i++)
        {
            if (siblings[i] == ground)
            {
                return siblings[i - 1] == shade.Node;
            }
        }

        return false;
    }
}
