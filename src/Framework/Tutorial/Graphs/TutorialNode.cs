using System.Text.Json.Serialization;

namespace Quorvel.Tutorial;

/// <summary>A place in the graph of a group. Entered, it does its work and tells the graph at once or later how to go on.</summary>
public abstract class TutorialNode
{
    public const string IN_PORT = "In";
    public const string OUT_PORT = "Out";

    public string Guid = System.Guid.NewGuid().ToString();
    public OrderedDictionary<string, TutorialPort> inports = [];
    public OrderedDictionary<string, TutorialPort> outports = [];

    [JsonIgnore]
    public TutorialGraph graph { get; private set; } = null!;

    public void RegisterGraph(TutorialGraph owner) => graph = owner;

    public virtual void Enter() => graph.Service.Logger.Info($"Entering node: {this}");

    public virtual void Exit() => graph.Service.Logger.Info($"Exiting node: {this}");
}
