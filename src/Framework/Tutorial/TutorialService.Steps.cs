/*
 * Decides which group has the screen and where a restart goes on. Nodes call SetCurrentStep as
 * they are entered; it updates the checkpoint, announces the change and tells the panel what to
 * show. The first step shown makes its graph the activeGraph and clears the others, which begin
 * again from their entries once SetCurrentStep is called without a graph. RemoveGraph does that
 * for the active graph, and ResumeLastCheckpoint enters the saved place again.
 */
namespace Quorvel.Tutorial;

public sealed partial class TutorialService
{
    private TutorialPanel? tutorialPanel;
    private TutorialGraph? activeGraph;

    /// <summary>The group of <see cref="CurrentStepNode"/>.</summary>
    public EntryTutorialNode? CurrentGroupNode { get; private set; }

    /// <summary>The last step that was shown; it may have gone.</summary>
    public StepTutorialNode? CurrentStepNode { get; private set; }

    /// <summary>Shows a step of a group, or nothing while the group waits at a node. Without a group all may begin.</summary>
    public void SetCurrentStep(TutorialGraph? graph, StepTutorialNode? step, TutorialNode? node)
    {
        Logger.Info($"Setting current step. Step = {step} | Node = {node}");
        if (step is not null && graph is not null)
        {
            (CurrentStepNode, CurrentGroupNode) = (step, graph.EntryNode);
            if (step.isCheckpoint)
            {
                TutorialData.checkpoint.groupId = graph.EntryNode.id;
                TutorialData.checkpoint.stepId = step.id;
                SaveData();
            }

            // Later steps of the active group skip this, as the other graphs were cleared when it
            // took the screen.
            if (activeGraph is null)
            {
                SetActiveGraph(graph);
            }
        }

        if (node is not null)
        {
            KeepNode(graph, step, node);
        }

        if (graph is null)
        {
            SetActiveGraph(null);
        }

        TutorialStepChanged.Dispatch(step?.id, graph?.EntryNode.id);
        tutorialPanel?.ShowStep(step);
    }

    public void RemoveGraph(TutorialGraph graph)
    {
        Logger.Info($"Removing graph with entry node: {graph.EntryNode}");
        graph.Clear();
        // Must come before SetCurrentStep, which starts all graphs still listed: a group that
        // ended without being completed would begin again. A forcedTrigger group stays listed for
        // just that.
        if (!graph.EntryNode.forcedTrigger)
        {
            graphs.Remove(graph.EntryNode.id);
        }

        if (graph != activeGraph)
        {
            return;
        }

        SetCurrentStep(null, null, null);
        // The groups started by the call above may have saved a checkpoint of their own, so it is
        // erased only while it still names this group.
        if (!string.IsNullOrEmpty(TutorialData.checkpoint.groupId) && TutorialData.checkpoint.groupId == graph.EntryNode.id)
        {
            (TutorialData.checkpoint.groupId, TutorialData.checkpoint.stepId) = (null, null);
            SaveData();
        }
    }

    public void ResumeLastCheckpoint()
    {
        Logger.Info("Resuming last checkpoint.");
        if (isTutorialDisabled)
        {
            return;
        }

        var cleared = activeGraph;
        cleared?.Clear();
        // Has to be null before resuming, so that the resumed step claims the screen and clears
        // the other graphs, and so that the check at the end can tell whether anything did.
        activeGraph = null;
        var (groupId, stepId, nodeGuid) = (TutorialData.checkpoint.groupId, TutorialData.checkpoint.stepId, TutorialData.checkpoint.nodeGuid);
        if (!string.IsNullOrEmpty(groupId) && graphs.TryGetValue(groupId, out var graph))
        {
            if (!string.IsNullOrEmpty(stepId))
            {
                graph.Resume(stepId);
            }
            else if (!string.IsNullOrEmpty(nodeGuid))
            {
                graph.ResumeNode(nodeGuid);
            }
        }

        // Otherwise nobody would listen any more, and the last view would stay.
        if (cleared is not null && activeGraph is null)
        {
            SetCurrentStep(null, null, null);
        }
    }

    private void KeepNode(TutorialGraph? graph, StepTutorialNode? step, TutorialNode node)
    {
        if (node is WaitForPopupQueueEndTutorialNode)
        {
            SetActiveGraph(graph);
        }

        // A node checkpoint has no step id, because ResumeLastCheckpoint looks at the node only
        // when the step id is empty.
        if (step is null && graph is not null)
        {
            TutorialData.checkpoint = new TutorialData.Checkpoint(graph.EntryNode.id, null, node.Guid);
            SaveData();
        }
    }

    private void SetActiveGraph(TutorialGraph? graph)
    {
        Logger.Info($"Setting active graph. Graph = {graph}");
        if (graph is null)
        {
            Logger.Info("Activating all graphs");
            StartAll();
        }
        else
        {
            Logger.Info("Clear all graphs");
            foreach (var other in graphs.Values)
            {
                // Clearing only stops the waiting nodes; the graph stays listed, so StartAll can
                // start it again.
                if (other != graph)
                {
                    other.Clear();
                }
            }
        }

        activeGraph = graph;
    }

    /// <summary>A graph that was completed meanwhile leaves the list while it starts.</summary>
    private void StartAll()
    {
        // RemoveGraph changes the list, which would break a loop over the live collection, hence
        // the copy.
        foreach (var graph in graphs.Values.ToArray())
        {
            graph.Start();
        }
    }
}
