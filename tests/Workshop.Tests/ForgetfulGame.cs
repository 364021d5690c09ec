using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

/// <summary>A game with a fault: some things are gone from the camp after some starts.</summary>
/// <param name="folder">Of the saved game.</param>
/// <param name="things">How many are gone.</param>
/// <param name="forgets">Asked at each start.</param>
internal sealed class ForgetfulGame(string folder, int things, Func<bool> forgets) : IGame
{
    private readonly ShadeforgeGame game = new();

    public int Losses { get; private set; }

    public string Title => game.Title;

    public void Register() => game.Register();

    public void Start(GameHost host)
    {
        if (forgets())
        {
            using var store = new SQLiteDB(folder);
            store.Set(DataService.OBJECTS, JsonSerializer.Serialize(store.Get<List<JsonElement>>(DataService.OBJECTS, []).SkipLast(things)), flush: true);
            Losses++;
        }

        game.Start(host);
    }
}
