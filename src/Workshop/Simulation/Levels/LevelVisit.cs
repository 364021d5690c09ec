using System.Collections;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>One level on an evening in the camp, played to its end with all that is said in it.</summary>
internal sealed class LevelVisit(Stage stage, Pupil pupil)
{
    private const float Longest = 300f;

    private readonly LevelPlayer player = new(stage, LevelHabits.All[1]);
    private int visits;

    public IEnumerator Play()
    {
        player.Begin(++visits);
        var end = stage.Clock.Time + Longest;
        while (LevelArena.Context.levelSessionEntity is { hasLevelCompleted: false })
        {
            if (pupil.React() is { } reaction)
            {
                yield return reaction;
            }

            player.Play(stage.Clock.DeltaTime);
            if (stage.Clock.Time > end)
            {
                GameTerminalCommands.Lose();
            }

            yield return null;
        }

        yield return 4f;
    }
}
