namespace Quorvel.Tutorial;

/// <summary>The beginning of a group; its id is the group's.</summary>
public sealed class EntryTutorialNode : TutorialNode
{
    public string id = "";

    /// <summary>The group runs again and again, also when it was completed.</summary>
    public bool forcedTrigger;

    public override void Enter()
    {
        base.Enter();
        if (forcedTrigger || !graph.Service.IsGroupCompleted(id))
        {
            graph.Service.Logger.Info($"Starting group. {this}");
            graph.Success(this, OUT_PORT);
            return;
        }

        graph.Service.Logger.Info($"Group already completed. {this}");
        graph.Service.RemoveGraph(graph);
    }

    public override string ToString() => $"[EntryTutorialNode | Guid: {Guid} | Id: {id}]";
}
