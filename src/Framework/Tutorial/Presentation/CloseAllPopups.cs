using Quorvel.Engine.Scene;
using Quorvel.UI;

namespace Quorvel.Tutorial;

/// <summary>Clears the screen for the step.</summary>
public sealed class CloseAllPopups : SceneComponent, ITutorialStep
{
    public void Showed(string stepId) => UIManager.Instance!.HideAllPopups();

    public void Destroyed()
    {
    }
}
