using Quorvel.Engine.Scene;

namespace Quorvel.Tutorial;

/// <summary>Shows something, until another step or the end of the group takes its place.</summary>
public sealed class StepTutorialNode : TutorialNode
{
    public const string Folder = "Tutorial/Steps/";

    public string id = "";

    /// <summary>A game that is closed here goes on here.</summary>
    public bool isCheckpoint;

    public Template GetStepPrefab() => Templates.Find(Folder + id) ?? throw new InvalidOperationException($"The tutorial has no view for the step '{id}'");

    public override void Enter()
    {
        base.Enter();
        graph.Service.SetCurrentStep(graph, this, null);
        graph.Success(this, OUT_PORT);
    }

    public override string ToString() => $"[StepTutorialNode | Guid: {Guid} | Id: {id}]";
}
