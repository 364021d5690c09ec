/*
 * Gathers the user id, the settings, chosen rows of the saved game and the pending analytics
 * events into one JSON object, and writes it as indented text into the player's folder. Write
 * replaces an earlier copy, and Delete removes it.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics.Client;
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

/// <summary>Everything the game has stored about its player, as one text that people can read.</summary>
public static class ReadableCopy
{
    private static readonly string[] Rows =
    [
        DataService.PLAYER_DATA, DataService.QUESTS, DataService.CAMP_REWARDS, DataService.OBJECTS, DataService.DEAD_TILES, DataService.UNLOCKED_TILES,
        SQLiteTutorialPersistency.KEY,
    ];

    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private static string Path => System.IO.Path.Combine(PlayerFolder.Current, "My data.txt");

    public static void Delete() => File.Delete(Path);

    /// <summary>Answers where the file lies: beside the saved game.</summary>
    public static string Write()
    {
        var copy = new JsonObject
        {
            ["user id"] = AppServices.User.GetUserID(),
            ["settings"] = new JsonObject(AppServices.DB.GetKeys().Select(key => KeyValuePair.Create(key.ToString()!, Read(key)))),
        };
        // Keys absent from the save are left out of the copy. Get reads from memory, so changes
        // not yet on disk are included.
        foreach (var row in Rows.Where(GameServices.Data.DB.HasKey))
        {
            copy[row] = GameServices.Data.DB.Get<JsonNode?>(row, null)?.DeepClone();
        }

        copy["events that wait for their collector"] = JsonNode.Parse(QVJson.Serialize(KA.PendingEvents));
        File.WriteAllText(Path, copy.ToJsonString(Indented));
        return Path;
    }

    /// <summary>
    /// The type of a setting is not known here, so each getter is tried in turn with a default that
    /// marks a miss: null, int.MinValue, then NaN. A number stored as int.MinValue would therefore
    /// count as a miss and fall through; what is left is read as a boolean.
    /// </summary>
    private static JsonNode? Read(object key) => AppServices.DB.GetString(key, null) is { } text ? text
        : AppServices.DB.GetInt(key, int.MinValue) is var number && number != int.MinValue ? number
        : AppServices.DB.GetFloat(key, float.NaN) is var fraction && !float.IsNaN(fraction) ? fraction
        : AppServices.DB.GetBool(key);
}
