namespace Quorvel.Tutorial;

/// <summary>
/// One group at work: the nodes that were entered and wait. A node that reports leaves them all, and the nodes behind it
/// are entered. Some report while they are being entered, so all this can happen inside itself: the order of the lines
/// counts.
/// </summary>
public sealed class TutorialGraph
{
    private readonly List<TutorialNode> activeNodes = [];
    private readonly Dictionary<string, StepTutorialNode> stepNodes = [];
    private TutorialNode? lastNode;

    public TutorialGraph(TutorialService service, EntryTutorialNode entryNode)
    {
        (Service, EntryNode) = (service, entryNode);
        foreach (var node in GetChildNodes(entryNode))
        {
            if (node is StepTutorialNode step)
            {
                stepNodes.Add(step.id, step);
            }

            node.RegisterGraph(this);
        }
    }

    public TutorialService Service { get; }

    public EntryTutorialNode EntryNode { get; }

    public bool HasStep(string stepId) => stepNodes.ContainsKey(stepId);

    public void Start()
    {
        Service.Logger.Info($"Starting graph with entry node: {EntryNode}");
        EntryNode.Enter();
        lastNode = EntryNode;
        activeNodes.Add(EntryNode);
    }

    /// <summary>Goes on behind the port. Without a port the group is over, and not completed.</summary>
    public void Success(TutorialNode sender, string? portName)
    {
        Service.Logger.Info($"Success received from {sender} to port {portName}");
        Leave(sender);
        if (string.IsNullOrEmpty(portName))
        {
            Service.RemoveGraph(this);
            return;
        }

        if (!sender.outports.TryGetValue(portName, out var port))
        {
            return;
        }

        foreach (var node in port.GetNodes())
        {
            if (node is StepTutorialNode or ExitTutorialNode)
            {
                if (lastNode is StepTutorialNode seen)
                {
                    Service.SetStepCompleted(seen.id);
                }

                lastNode = node as StepTutorialNode ?? lastNode;
            }

            node.Enter();
            activeNodes.Add(node);
        }
    }

    /// <summary>Waits again behind the last step, or behind the entry.</summary>
    public void Fail(TutorialNode sender)
    {
        Service.Logger.Info($"Fail received from {sender}");
        Leave(sender);
        foreach (var port in lastNode!.outports.Values)
        {
            foreach (var node in port.GetNodes())
            {
                node.Enter();
                activeNodes.Add(node);
            }
        }
    }

    public void Clear()
    {
        LeaveAll();
        Service.Logger.Info($"All graph nodes cleared. Entry Node: {EntryNode}");
    }

    public void Resume(string stepId)
    {
        Service.Logger.Info($"Resuming last step {stepId}.");
        Clear();
        if (stepNodes.TryGetValue(stepId, out var step))
        {
            step.Enter();
            lastNode = step;
            activeNodes.Add(step);
        }
    }

    public void ResumeNode(string guid)
    {
        if (GetChildNodes(EntryNode).Find(node => node.Guid == guid) is { } found)
        {
            Service.Logger.Info($"Resuming last node. {found}");
            Clear();
            found.Enter();
            activeNodes.Add(found);
        }
    }

    /// <summary>The node and all that can be reached from it, the nearest first.</summary>
    public static List<TutorialNode> GetChildNodes(TutorialNode start)
    {
        var found = new List<TutorialNode> { start };
        for (var i = 0; i < found.Count; i++)
        {
            found.AddRange(found[i].outports.Values.SelectMany(static port => port.GetNodes()).Distinct().Except(found).ToArray());
        }

        return found;
    }

    public override string ToString() => $"[Tutorial Graph | Entry Node: {EntryNode}]";

    private void Leave(TutorialNode sender)
    {
        sender.Exit();
        activeNodes.Remove(sender);
        LeaveAll();
    }

    private void LeaveAll()
    {
        for (var i = activeNodes.Count - 1; i >= 0; i--)
        {
            var node = activeNodes[i];
            activeNodes.RemoveAt(i);
            node.Exit();
        }
    }
}
