using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The generator at work.</summary>
public sealed class FinishGeneratorPopupProperties : PopupProperties
{
    public GameEntity? entity;
}

/// <summary>The home whose sleepers may be woken.</summary>
public sealed class MinionBellPopupProperties : PopupProperties
{
    public GameEntity? entity;
}
