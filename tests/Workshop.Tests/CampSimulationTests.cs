using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

public sealed class CampSimulationTests : NewGame
{
    /// <summary>The restless player closes the game at each new hint, also in the first level.</summary>
    [Fact]
    public void WhatACampLosesDuringALevelIsAFault()
    {
        Stage.Current.Display.Resize(562, 1218);
        var game = new ForgetfulGame(Folder.Path);
        game.Register();
        using var notes = new StringWriter();
        var faults = new CampSimulation(game, 2, notes) { IsRestless = true }.Run(2f, notes);
        Assert.True(game.Losses > 0 && faults == game.Losses, $"{game.Losses} losses\n{notes}");
    }

    /// <summary>Whoever closes it in a level finds one thing less in the camp.</summary>
    private sealed class ForgetfulGame(string folder) : IGame
    {
        private readonly ShadeforgeGame game = new();

        public int Losses { get; private set; }

        public string Title => game.Title;

        public void Register() => game.Register();

        public void Start(GameHost host)
        {
            if (Contexts.sharedInstance.game.levelSessionEntity is not null)
            {
                using var store = new SQLiteDB(folder);
                store.Set(DataService.OBJECTS, JsonSerializer.Serialize(store.Get<List<JsonElement>>(DataService.OBJECTS, [])[..^1]), flush: true);
                Losses++;
            }

            game.Start(host);
        }
    }
}
