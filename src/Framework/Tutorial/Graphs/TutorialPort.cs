namespace Quorvel.Tutorial;

/// <summary>Where the ways from one node to others begin or end. Texts name the nodes by id; reading them fills in the nodes.</summary>
public sealed class TutorialPort
{
    public List<string> portsGuids = [];

    private readonly List<TutorialNode> ports = [];

    public void Add(TutorialNode node) => ports.Add(node);

    public IReadOnlyList<TutorialNode> GetNodes() => ports;
}
