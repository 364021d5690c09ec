namespace Quorvel.Framework.Compliance;

/// <summary>The ad networks of a build, by name. Players consent to those that are part of it; partners come through them.</summary>
public sealed class AdNetworkList : IEquatable<AdNetworkList>
{
    public List<string> localNetworkList { get; set; } = [];
    public List<string> partnerNetworkList { get; set; } = [];
    public List<string> mopubPartnerNetworkList { get; set; } = [];

    public bool Equals(AdNetworkList? other) =>
        other != null && other.localNetworkList.Count == localNetworkList.Count && localNetworkList.TrueForAll(other.localNetworkList.Contains);

    public override bool Equals(object? obj) => Equals(obj as AdNetworkList);

    public override int GetHashCode() => localNetworkList.Count;
}
