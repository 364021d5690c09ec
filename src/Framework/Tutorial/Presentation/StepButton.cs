using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Tutorial;

/// <summary>A button with which the player moves the tutorial on.</summary>
public sealed class StepButton(string buttonId) : SceneComponent
{
    internal const string Event = "OnStepButtonClicked";

    /// <summary>Says that the button was pressed, also in its place.</summary>
    public static void Press(string buttonId) => TutorialEventDispatcher.DispatchEvent(Event, new Dictionary<string, object> { ["id"] = buttonId });

    public void OnClicked() => Press(buttonId);

    protected override void OnWake() => Node.Get<Button>()!.Clicked += OnClicked;
}
