/*
 * Lets a developer spawn, destroy and look up game entities from the console, and offers ids to
 * complete while typing. Spawning checks the id against the config and hands it to the entity
 * service. The destroying commands differ only in how they choose entities; they share Destroy,
 * which lifts an entity off the board and then flags it. The completion methods filter config ids
 * through IdsOf.
 */
using System.Globalization;
using System.Numerics;

namespace Quorvel.Shadeforge;

/// <summary>Console commands that make, destroy and find things.</summary>
public static partial class GameTerminalCommands
{
    private static GameContext Game => Contexts.sharedInstance.game;

    private static Vector2 MiddleOfView => Game.camera.comp.ViewportToWorld(new Vector2(.5f));

    /// <summary>Makes an object in the middle of the view, or near it; false when there is no such thing.</summary>
    [TerminalCommand("spawn", "Spawns Object")]
    public static bool SpawnObject(string id)
    {
        if (id.Length == 0 || ConfigManager.GetConfigEntity(id) is null)
        {
            return false;
        }

        var made = GameServices.Entity.CreateCampObject(id, MiddleOfView);
        // The entity that comes back can be a bubble around the wanted object, so its own id is
        // checked. Otherwise the log gives the grid position when there is one, and the free
        // position when not.
        Terminal.Logger.Log(made.id.value == "bubble"
            ? $"spawned {id} in a bubble"
            : $"spawned {id} at {(made.hasGridElement ? made.gridElement.position : made.position.value)}");
        return true;
    }

    [TerminalCommand("spawnm", "Spawns multiple object")]
    public static void SpawnObjects(string id, int amount)
    {
        // The call in the condition does the work. An unknown id ends the loop at the first try,
        // and an amount of 0 or less makes nothing.
        for (var i = 0; i < amount && SpawnObject(id); i++)
        {
        }
    }

    [TerminalCommand("destroy_all_camp_objects")]
    public static void DestroyAllCampObjects()
    {
        // ToArray takes a copy, so the loop does not depend on a group that may change while its
        // entities are destroyed.
        foreach (var entity in Game.GetGroup(GameMatcher.CampObject).ToArray())
        {
            Destroy(entity);
        }
    }

    [TerminalCommand("destroy_selected_object")]
    public static void DestroySelectedObject()
    {
        if (Game.selectedCampObjectEntity is { } selected)
        {
            Destroy(selected);
        }
    }

    [TerminalCommand("destroy_with_id")]
    public static void DestroyWithId(string id)
    {
        foreach (var entity in Game.GetEntitiesWithId(id).ToArray())
        {
            // Entities that are in a bubble or being carried are passed over and stay alive.
            if (entity is { hasBubbled: false, hasCarried: false })
            {
                Destroy(entity);
            }
        }
    }

    [TerminalCommand("entity_uid")]
    public static void PrintEntity(string uid)
    {
        // An unknown uid prints nothing.
        if (Game.GetEntityWithUniqueId(uid) is { } entity)
        {
            Terminal.Logger.Log(entity.creationIndex.ToString(CultureInfo.InvariantCulture));
        }
    }

    [TerminalCommandAutoComplete("spawn", "id")]
    [TerminalCommandAutoComplete("spawnm", "id")]
    [TerminalCommandAutoComplete("discover", "objectId")]
    public static IReadOnlyList<string> ObjectIdAutoComplete(string text) => IdsOf(ConfigMatcher.ObjectConfig, text);

    [TerminalCommandAutoComplete("add_currency", "id")]
    public static IReadOnlyList<string> CurrencyIdAutoComplete(string text) => IdsOf(ConfigMatcher.CurrencyConfig, text);

    /// <summary>
    /// Matches any part of the id, not just its beginning, and minds upper and lower case: "ee"
    /// finds "tree", "EE" does not.
    /// </summary>
    private static List<string> IdsOf(Ecs.Matcher<ConfigEntity> kind, string text) =>
        [.. ConfigManager.GetConfigEntities(kind).Select(static entity => entity.id.value).Where(id => id.Contains(text, StringComparison.Ordinal))];

    private static void Destroy(GameEntity entity)
    {
        // The board lets go of the entity before it is flagged. The flag is all that is set here;
        // the entity is not removed on the spot.
        CampBoard.Lift(entity);
        entity.isDestroyed = true;
    }
}
