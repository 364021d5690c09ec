/*
 * Maps a guard's state to one of a fixed set of moods, built once and shared by all guards. Of
 * tests the states from the most urgent down and returns the first that fits; a guard in none of
 * them gets a step on a scale from calm towards alert, chosen by how aware he is of the player.
 * EnemyViewController compares the result with the last one and repaints only on a change.
 */
using Quorvel.Engine;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>What the player has to know of a guard at a glance: the colour of his sight and the mark over his head.</summary>
internal sealed record GuardMood(FanLook Sight, Sprite? Mark)
{
    /// <summary>
    /// Static fields are set in the order of the text, so the sights must stay above the arrays
    /// that Warming mixes from them.
    /// </summary>
    public static readonly FanLook CalmSight = Look("ffffffd1", "d2ffd899", "7bea9875", "f0fff2d9");
    private static readonly FanLook alertSight = Look("fff7dceb", "ffcb55d6", "ffa526c2", "fff0c0d9");
    private static readonly FanLook attackSight = Look("fff0eaeb", "ff8a80db", "ff4458c7", "ffd0c8d9");

    // From all quiet to about to see Moth.
    private static readonly GuardMood[] calm = Warming(null);
    private static readonly GuardMood[] dozing = Warming(Pictures.Get("Level@sleep"));
    private static readonly GuardMood startled = new(alertSight, Pictures.Get("Level@warning"));
    private static readonly GuardMood searching = new(alertSight, Pictures.Get("Level@warning_search"));
    private static readonly GuardMood attacking = new(attackSight, Pictures.Get("Level@warning_attack"));

    public static GuardMood Of(GameEntity guard)
    {
        if (guard.isEnemyAttackState)
        {
            return attacking;
        }

        if (guard.hasWarning)
        {
            return startled;
        }

        if (guard.hasEnemySearchState || guard.isEnemySeekState || guard.isEnemyChaseState)
        {
            return searching;
        }

        var steps = guard.isEnemyTutorialIdleState ? dozing : calm;
        var awareness = Contexts.sharedInstance.game.playerEntity is { } drone ? GuardSight.Awareness(guard, drone) : 0;
        // Awareness has to lie from 0 to 1 to stay within the array: with eight steps, .5 picks
        // index 3 and 1 picks index 7.
        return steps[(int)(awareness * (steps.Length - 1))];
    }

    private static GuardMood[] Warming(Sprite? mark)
    {
        const int steps = 8;
        var moods = new GuardMood[steps];
        for (var i = 0; i < steps; i++)
        {
            // The last share is 7 / 8, so the full alert colours are left to the startled and
            // searching moods.
            var share = (float)i / steps;
            moods[i] = new GuardMood(
                new FanLook(
                    Mix(CalmSight.Center, alertSight.Center, share), Mix(CalmSight.Middle, alertSight.Middle, share),
                    Mix(CalmSight.End, alertSight.End, share), Mix(CalmSight.Edge, alertSight.Edge, share)),
                mark);
        }

        return moods;
    }

    private static Color Mix(Color from, Color to, float share) =>
        new(float.Lerp(from.R, to.R, share), float.Lerp(from.G, to.G, share), float.Lerp(from.B, to.B, share), float.Lerp(from.A, to.A, share));

    private static FanLook Look(string center, string middle, string end, string edge) =>
        new(Color.FromHex(center), Color.FromHex(middle), Color.FromHex(end), Color.FromHex(edge));
}
