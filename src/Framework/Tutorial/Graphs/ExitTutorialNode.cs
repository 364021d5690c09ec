/*
 * Records and saves the group as completed, then removes its graph, which lets other groups start
 * if it had the screen.
 */
namespace Quorvel.Tutorial;

/// <summary>The group has been taught.</summary>
public sealed class ExitTutorialNode : TutorialNode
{
    public override void Enter()
    {
        base.Enter();
        graph.Service.SetGroupCompleted(graph.EntryNode.id);
        graph.Service.RemoveGraph(graph);
    }

    public override string ToString() => $"[ExitTutorialNode | Guid: {Guid} | Graph: {graph}]";
}
