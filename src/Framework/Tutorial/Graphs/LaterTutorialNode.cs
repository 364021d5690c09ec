namespace Quorvel.Tutorial;

/// <summary>Gives the screen back before the group has been taught: it waits again from its entry on, and so do all others.</summary>
public sealed class LaterTutorialNode : TutorialNode
{
    public override void Enter()
    {
        base.Enter();
        graph.Clear();
        graph.Service.SetCurrentStep(null, null, null);
    }

    public override string ToString() => $"[LaterTutorialNode | Guid: {Guid} | Graph: {graph}]";
}
