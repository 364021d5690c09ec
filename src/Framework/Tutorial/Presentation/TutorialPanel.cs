using Quorvel.Engine.Scene;

namespace Quorvel.Tutorial;

/// <summary>A part of a step's view that does something while the step is shown.</summary>
public interface ITutorialStep
{
    void Showed(string stepId);

    void Destroyed();
}

/// <summary>Holds the view of the step that is shown, over all other interface.</summary>
public sealed class TutorialPanel(TutorialService service) : SceneComponent
{
    private readonly List<ITutorialStep> stepObjects = [];
    private StepTutorialNode? currentStep;
    private SceneNode? currentStepObject;

    /// <summary>Without a step nothing is shown.</summary>
    public void ShowStep(StepTutorialNode? step)
    {
        if (currentStepObject is { } old)
        {
            service.Logger.Info($"Destroying previous tutorial step view. Step: {currentStep}");
            stepObjects.ForEach(static part => part.Destroyed());
            stepObjects.Clear();
            old.Destroy();
        }

        (currentStep, currentStepObject) = (step, null);
        if (step is null)
        {
            return;
        }

        service.Logger.Info($"Showing new tutorial step view. Step: {step}");
        var view = step.GetStepPrefab().Create();
        view.Parent = Node;
        currentStepObject = view;
        view.CollectInChildren(stepObjects, includeInactive: false);
        foreach (var part in stepObjects.ToArray())
        {
            part.Showed(step.id);
        }
    }
}
