/*
 * Compares the state of the game with what it remembers, and tells of healed ground and of the
 * lighthouse through the given callback. Look is meant to be called again and again: it counts the
 * open lands, then passes on whether that is all of them.
 */
namespace Quorvel.Shadeforge;

/// <summary>The great moments of a game from the first land to the lighthouse, each told once.</summary>
internal sealed class Journey(Action<string> tell)
{
    private const string Lighthouse = "lantern_5";

    private bool hasLighthouse;
    private bool isHealed;

    /// <summary>Lands open so far.</summary>
    public int Lands { get; private set; }

    /// <summary>True when another land has opened.</summary>
    public bool Look(GameContext game)
    {
        var all = ConfigManager.Of("fog_area_config").fogAreaConfig.index.Length;
        // With 12 areas configured and 9 still locked, 3 are open.
        var open = all - game.GetGroup(GameMatcher.LockedLand).Count;
        var isNew = open > Lands;
        // The count never falls, so isNew has to be taken before this line.
        Lands = Math.Max(Lands, open);
        LookForGoals(game, areAllOpen: open == all);
        return isNew;
    }

    private void LookForGoals(GameContext game, bool areAllOpen)
    {
        // Dead tiles count only once no land is locked.
        if (areAllOpen && !isHealed && game.GetGroup(GameMatcher.DeadTile).Count == 0)
        {
            isHealed = true;
            tell("all ground lives");
        }

        if (hasLighthouse)
        {
            return;
        }

        foreach (var entity in game.GetGroup(GameMatcher.CampObject))
        {
            if (entity is { hasId: true, isDeadObject: false } && entity.id.value == Lighthouse)
            {
                hasLighthouse = true;
                tell("the lighthouse stands");
                return;
            }
        }
    }
}
