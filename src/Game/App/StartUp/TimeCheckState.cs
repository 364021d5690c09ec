using Quorvel.Framework.Core;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Asks the server for the time. The game starts whatever it answers.</summary>
public sealed class TimeCheckState : FSMState<InitFSMState, InitFSMTransitionEvents>
{
    public override void Execute() => GameServices.TimeService.CheckServerTime(_ => Continue(), _ => Continue());

    private void Continue()
    {
        SendEvent(InitFSMTransitionEvents.Success);
        UIManager.Instance?.SplashScreen.IncreaseProgression("");
    }
}
