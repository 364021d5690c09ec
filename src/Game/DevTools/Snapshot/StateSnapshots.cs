using System.Text;
using System.Text.Json;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core.App;

namespace Quorvel.Shadeforge;

/// <summary>The saved game as it would be written now: each key with its JSON text, empty where there is none.</summary>
public sealed class DatabaseSnapshot : ISnapshot
{
    public static readonly string[] Keys =
    [
        DataService.OBJECTS, DataService.DEAD_TILES, DataService.PLAYER_DATA, DataService.UNLOCKED_TILES, DataService.QUESTS,
        SQLiteTutorialPersistency.KEY,
    ];

    public byte[] Take()
    {
        var store = GameServices.Data.DB;
        store.StartWriting();
        return JsonSerializer.SerializeToUtf8Bytes(
            Keys.ToDictionary(static key => key, key => store.Get<JsonElement?>(key, null)?.GetRawText() ?? ""));
    }
}

/// <summary>What the camera sees, without the interface.</summary>
public sealed class SSSnapshot : ISnapshot
{
    public byte[] Take() => StagePicture.EncodeView(Stage.Current, 1080, 1920);
}

public sealed class AppSnapshot : ISnapshot
{
    public const string Format = "Version: {0} | Build Number: {1}";

    public byte[] Take() => Encoding.UTF8.GetBytes(string.Format(null, Format, AppSettings.version, AppSettings.buildNumber));
}
