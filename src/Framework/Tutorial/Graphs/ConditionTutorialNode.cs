using Quorvel.UI;

namespace Quorvel.Tutorial;

/// <summary>Decides at once. An answer that leads nowhere sends the graph back to where it last waited.</summary>
public class ConditionTutorialNode : TutorialNode
{
    public const string TRUE_PORT = "True";
    public const string FALSE_PORT = "False";

    public virtual bool CheckCondition() => true;

    public override void Enter()
    {
        base.Enter();
        var port = CheckCondition() ? TRUE_PORT : FALSE_PORT;
        if (outports.TryGetValue(port, out var way) && way.GetNodes().Count > 0)
        {
            graph.Success(this, port);
        }
        else
        {
            graph.Fail(this);
        }
    }

    public override string ToString() => $"[ConditionTutorialNode | {TutorialGraphReader.NameOf(GetType())} | Guid: {Guid} | Graph: {graph}]";
}

/// <summary>No popup waits for its turn, and none is open that did.</summary>
public sealed class IsPopupQueueEmptyConditionTutorialNode : ConditionTutorialNode
{
    public override bool CheckCondition() => UIManager.Instance?.PopupQueue.IsEmpty() != false;
}
