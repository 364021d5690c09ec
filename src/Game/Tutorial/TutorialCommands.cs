using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Console commands for those who write the tutorial.</summary>
public static class TutorialCommands
{
    [TerminalCommand("tutorial_events")]
    public static void PrintEvents()
    {
        foreach (var (eventId, listeners) in TutorialEventDispatcher.Events)
        {
            Terminal.Logger.Log($"{eventId} | {listeners}");
        }
    }
}
