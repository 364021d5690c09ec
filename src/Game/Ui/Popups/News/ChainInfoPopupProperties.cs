using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The chain of merges that is shown.</summary>
public sealed class ChainInfoPopupProperties : PopupProperties
{
    public string? chainId;
}
