using Quorvel.Framework.Core;

namespace Quorvel.Tutorial;

/// <summary>Makes the nodes of one text and joins them. What is wrong with a text raises an exception: authors have a check for that.</summary>
public static class TutorialGraphReader
{
    private const string Prefix = "Quorvel.Tutorial.";

    private static readonly Dictionary<string, Type> types = [];

    static TutorialGraphReader() => Add(
        typeof(EntryTutorialNode),
        typeof(StepTutorialNode),
        typeof(ExitTutorialNode),
        typeof(LaterTutorialNode),
        typeof(WaitForPopupQueueEndTutorialNode),
        typeof(ConditionTutorialNode),
        typeof(IsPopupQueueEmptyConditionTutorialNode),
        typeof(OnDelayedCallTriggerTutorialNode),
        typeof(OnStepButtonClickedTriggerTutorialNode));

    /// <summary>Nodes that know the game. Texts call all of them by the same prefix, wherever they are written.</summary>
    public static void Add(params ReadOnlySpan<Type> nodeTypes)
    {
        foreach (var type in nodeTypes)
        {
            types[NameOf(type)] = type;
        }
    }

    public static string NameOf(Type type) => Prefix + type.Name;

    public static List<TutorialNode> Read(string text)
    {
        var nodes = new OrderedDictionary<string, TutorialNode>();
        foreach (var (type, data) in QVJson.Deserialize<NodeEntry[]>(text) ?? throw new InvalidDataException("A graph must be a list of nodes"))
        {
            var node = QVJson.Deserialize(data, types[type]) as TutorialNode ?? throw new InvalidDataException($"The node '{data}' is empty");
            nodes.Add(node.Guid, node);
        }

        foreach (var node in nodes.Values)
        {
            foreach (var port in node.inports.Values.Concat(node.outports.Values))
            {
                port.portsGuids.ForEach(guid => port.Add(nodes[guid]));
            }
        }

        return [.. nodes.Values];
    }

    /// <summary>A node as it stands in a text: its class, and its members as a text of their own.</summary>
    public readonly record struct NodeEntry(string type, string data);
}
