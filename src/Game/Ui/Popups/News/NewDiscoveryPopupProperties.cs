using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>What was seen for the first time, and what that paid by id.</summary>
public sealed class NewDiscoveryPopupProperties : PopupProperties
{
    public string? id;
    public IReadOnlyDictionary<string, double>? rewards;
}
