namespace Quorvel.Tutorial;

/// <summary>The texts of all graphs, in the order in which they are read.</summary>
public sealed class TutorialGraphs
{
    public List<Data> graphs = [];

    public readonly record struct Data(bool isEnabled, string name, string asset);
}
