/*
 * Each frame moves a time stamp forward while a finger or pinch is present, and switches the camp
 * track to its quiet version once more than 60 seconds have passed without one, or back at the
 * next touch.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Leaves the melody out of the camp's music while nobody touches the camp, so that it does not wear out.</summary>
public sealed class CampMusicSystem(Contexts contexts) : IExecuteSystem
{
    private const double SecondsToQuiet = 60;

    private readonly Group<InputEntity> zooms = contexts.input.GetGroup(InputMatcher.FingerPinch);

    private double lastTouch;
    private bool isQuiet;

    public void Execute()
    {
        var now = Stage.Current.Clock.Time;
        if (Stage.Current.Pointers.Fingers.Count + zooms.Count > 0 || !contexts.game.hasCampSession)
        {
            lastTouch = now;
        }

        var wantsQuiet = now - lastTouch > SecondsToQuiet;
        if (wantsQuiet == isQuiet)
        {
            return;
        }

        isQuiet = wantsQuiet;
        // Leaving the camp also ends the quiet, but then just the flag changes, so no camp music
        // starts elsewhere.
        if (contexts.game.hasCampSession)
        {
            AppServices.Audio.PlayMusic(
                isQuiet ? Constants.Audio.Clip.CAMP_BACKGROUND_QUIET : Constants.Audio.Clip.CAMP_BACKGROUND,
                Constants.Audio.Clip.CAMP_BACKGROUND_VOLUME);
        }
    }
}
