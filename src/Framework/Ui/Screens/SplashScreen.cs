using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>Covers everything while the game loads or changes places.</summary>
public sealed class SplashScreen(SceneNode barObject, IFraction bar, Label label) : SceneComponent
{
    private int steps;
    private float current;

    /// <summary>How much of the lower edge something else needs. The picture draws back from there.</summary>
    public float Foot { get; set; }

    public void Show(bool showBar)
    {
        Node.Active = true;
        barObject.Active = showBar;
    }

    public void Hide() => Node.Active = false;

    /// <summary>How many steps fill the bar.</summary>
    public void SetRequiredSteps(int n) => steps = n;

    public void IncreaseProgression(string text) => SetProgression(current + 1f, text);

    public void SetProgression(float n, string text)
    {
        current = n;
        bar.Value = steps > 0 ? n / steps : 0f;
        label.Text = text;
    }
}
