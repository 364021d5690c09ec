using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

/// <summary>Leads back to a full new load.</summary>
public sealed class FailState : FSMState<InitFSMState, InitFSMTransitionEvents>
{
    public override void Execute() => SendEvent(InitFSMTransitionEvents.Success);
}
