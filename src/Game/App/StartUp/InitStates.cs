/*
 * Names the steps of the start-up and the two results by which a step ends.
 */
namespace Quorvel.Shadeforge;

public enum InitFSMState
{
    LoadGameData = 0,
    LoadSaveData = 1,
    TimeCheckState = 2,
    Fail = 3,
}

public enum InitFSMTransitionEvents
{
    Success = 0,
    Fail = 1,
}
