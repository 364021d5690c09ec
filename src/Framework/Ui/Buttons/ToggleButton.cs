using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>Shows one of two objects.</summary>
public sealed class ToggleButton(SceneNode onObject, SceneNode offObject) : SceneComponent
{
    public void Toggle(bool value)
    {
        onObject.Active = value;
        offObject.Active = !value;
    }
}
