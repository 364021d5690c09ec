using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Shows a text where its object is, also by itself as soon as the object wakes.</summary>
public sealed class ShowFloatingText(FloatingTextManager.FloatingTextData data, bool showOnAwake = false) : SceneComponent
{
    public void Show(FloatingTextManager.FloatingTextData? other = null)
    {
        var shown = other ?? data;
        shown.worldPosition = Node.WorldPosition.Flat();
        FloatingTextManager.Instance.Create(shown);
    }

    protected override void OnWake()
    {
        if (showOnAwake)
        {
            Show();
        }
    }
}
