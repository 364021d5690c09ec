using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>Hangs over dead ground and tells how much healing it had and needs.</summary>
public sealed class HealingBar(Bar bar, Label text) : SceneComponent
{
    public void Show(float healed, string progress)
    {
        bar.Value = healed;
        text.Text = progress;
    }
}
