/*
 * Builds the node graph of one tutorial group and returns it as JSON. Compile adds the entry and
 * all steps, then takes the whens of the group and of each step. Along a when, a list of open ends
 * (a node and one of its ports) goes from line to line: Follow joins them to the line's node and
 * returns the ends that are open after it. An empty list means that the path is closed. What
 * cannot be understood throws a TutorialSourceException with its line.
 */
using System.Security.Cryptography;
using System.Text;
using Quorvel.Framework.Core;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Turns a group as it is written into the graph that runs. Every node has the same id each time: saved games keep some.</summary>
internal sealed class TutorialCompiler
{
    private readonly TutorialSource source;
    private readonly List<TutorialNode> nodes = [];
    private readonly Dictionary<string, StepTutorialNode> steps = [];

    private TutorialCompiler(TutorialSource source) => this.source = source;

    public static string Compile(TutorialSource source) => new TutorialCompiler(source).Compile();

    private string Compile()
    {
        var entry = Add(new EntryTutorialNode { id = source.Id });
        foreach (var step in source.Steps)
        {
            // Steps get their nodes before any when is followed, so 'show' can name a step that
            // stands further down, and a step's id does not depend on the triggers and conditions
            // in the group.
            if (!steps.TryAdd(step.Id, Add(new StepTutorialNode { id = step.Id, isCheckpoint = step.IsCheckpoint })))
            {
                throw new TutorialSourceException(source.File, step.Line, $"The step '{step.Id}' stands in this group already.");
            }
        }

        source.Whens.ForEach(when => Add(entry, when));
        foreach (var step in source.Steps)
        {
            step.Whens.ForEach(when => Add(steps[step.Id], when));
        }

        // Nodes are written only now, because Connect still adds links to nodes that are already
        // in the list.
        return QVJson.Serialize(nodes.ConvertAll(static node =>
            new TutorialGraphReader.NodeEntry(TutorialGraphReader.NameOf(node.GetType()), QVJson.Serialize(node))));
    }

    private void Add(TutorialNode owner, TutorialSource.When when)
    {
        // The open ends: all lead to the node that comes next.
        var ends = new List<(TutorialNode Node, string Port)>();
        // Triggers are alternatives: with 'a | b' both hang on the owner, and both ends lead to
        // the first line.
        foreach (var text in when.Triggers)
        {
            var trigger = Add(TutorialWords.Trigger(text) ?? throw new TutorialSourceException(source.File, when.Line, $"Nothing is called '{text}'."));
            Connect(owner, TutorialNode.OUT_PORT, trigger);
            ends.Add((trigger, TutorialNode.OUT_PORT));
        }

        foreach (var (line, text) in when.Lines)
        {
            if (ends.Count == 0)
            {
                throw new TutorialSourceException(source.File, line, "Nothing leads here.");
            }

            ends = Follow(line, text, ends);
        }

        // A when without lines fails here too, since its triggers are still open.
        if (ends.Count > 0)
        {
            throw new TutorialSourceException(source.File, when.Line, "It must end in 'show', 'end', 'end quietly' or 'later'.");
        }
    }

    private List<(TutorialNode Node, string Port)> Follow(int line, string text, List<(TutorialNode Node, string Port)> ends)
    {
        switch (text)
        {
            case "wait popups": return [(Join(ends, Add(new WaitForPopupQueueEndTutorialNode())), TutorialNode.OUT_PORT)];
            case "end": Join(ends, Add(new ExitTutorialNode())); return [];
            case "later": Join(ends, Add(new LaterTutorialNode())); return [];
            case "end quietly":
                Connect(Join(ends, Add(new WaitForPopupQueueEndTutorialNode { clearStep = true })), TutorialNode.OUT_PORT, Add(new ExitTutorialNode()));
                return [];
        }

        if (text.StartsWith("show ", StringComparison.Ordinal))
        {
            var step = steps.GetValueOrDefault(text[5..].Trim());
            // No node is added here, so several paths can lead into the same step.
            Join(ends, step ?? throw new TutorialSourceException(source.File, line, $"There is no step '{text[5..]}' in this group."));
            return [];
        }

        // 'wait 2 s' hands '2 s' to the triggers and takes only a delay; 'wait level started' is
        // refused below.
        if (text.StartsWith("wait ", StringComparison.Ordinal) && TutorialWords.Trigger(text[5..]) is OnDelayedCallTriggerTutorialNode delay)
        {
            return [(Join(ends, Add(delay)), TutorialNode.OUT_PORT)];
        }

        return text.StartsWith("if ", StringComparison.Ordinal)
            ? Ask(line, text[3..], ends)
            : throw new TutorialSourceException(source.File, line, $"'{text}' is nothing to do: use wait, if, show, end or later.");
    }

    /// <summary>Each question that fails leads to the next one; without a next one the group waits again.</summary>
    private List<(TutorialNode Node, string Port)> Ask(int line, string text, List<(TutorialNode Node, string Port)> ends)
    {
        var parts = text.Split(':', StringSplitOptions.TrimEntries);
        var successes = new List<(TutorialNode Node, string Port)>();
        foreach (var words in parts[0].Split(" or ", StringSplitOptions.TrimEntries))
        {
            // For 'if has a or has b: show x', the TRUE ports of both conditions lead to x, the
            // FALSE port of 'has a' leads to 'has b', and the FALSE port of 'has b' is the one end
            // left for the next line.
            var condition = Join(ends, Add(TutorialWords.Condition(words) ?? throw new TutorialSourceException(source.File, line, $"'{words}' is no question.")));
            successes.Add((condition, ConditionTutorialNode.TRUE_PORT));
            ends = [(condition, ConditionTutorialNode.FALSE_PORT)];
        }

        if (parts.Length == 1)
        {
            return successes;
        }

        // Behind the colon no end may stay open, so a 'wait' or a second 'if' is refused there.
        return Follow(line, parts[1], successes).Count == 0 ? ends : throw new TutorialSourceException(source.File, line, "Behind the colon something must end.");
    }

    private static T Join<T>(List<(TutorialNode Node, string Port)> ends, T next)
        where T : TutorialNode
    {
        ends.ForEach(end => Connect(end.Node, end.Port, next));
        return next;
    }

    private static void Connect(TutorialNode from, string port, TutorialNode to)
    {
        PortOf(from.outports, port).portsGuids.Add(to.Guid);
        PortOf(to.inports, TutorialNode.IN_PORT).portsGuids.Add(from.Guid);
    }

    private static TutorialPort PortOf(OrderedDictionary<string, TutorialPort> ports, string name)
    {
        if (!ports.TryGetValue(name, out var port))
        {
            ports.Add(name, port = new TutorialPort());
        }

        return port;
    }

    private T Add<T>(T node)
        where T : TutorialNode
    {
        // Count is read before the node goes in: the entry hashes the group's id with 0, two steps
        // take 1 and 2, and the first trigger takes 3. Another order of Add calls gives other ids
        // than those that saved games keep.
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes($"{source.Id} {nodes.Count}"));
        node.Guid = new Guid(hash.AsSpan(0, 16)).ToString();
        nodes.Add(node);
        return node;
    }
}
