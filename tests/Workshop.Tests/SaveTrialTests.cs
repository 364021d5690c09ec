/*
 * Puts saves through trials: damaged ones must cost no more than the damage, and an old one must
 * open complete. The first test makes a save by playing, runs the trial with the real game, then
 * again with a game that forgets things, to prove that the trial notices losses. The second reads
 * an old database directly and compares it with the camp that the game makes of it.
 */
using System.Text.Json;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

public sealed class SaveTrialTests
{
    /// <summary>The command "damage" does the same for as long as one likes.</summary>
    [Fact]
    public void ADamagedSaveCostsNoMoreThanTheDamage()
    {
        using var source = new TemporaryFolder();
        using var folder = new TemporaryFolder();
        var game = new ShadeforgeGame();
        game.Register();
        Stage.Current.Display.Resize(562, 1218);
        SaveTrial.Make(game, source.Path, seed: 1, minutes: 4, minutesMore: 1);
        using var notes = new StringWriter();
        new SaveTrial(game, source.Path, folder.Path, notes).Run(count: 16, seed: 1);
        // Checked before the second trial writes its notes to the same place.
        Assert.Empty(notes.ToString());

        // The first two starts show what there is to lose.
        var starts = 0;
        // From the third start on, the last 20 things are taken out of the save.
        var forgetful = new ForgetfulGame(folder.Path, 20, () => ++starts > 2);
        // All eight trials must be counted as faults. A trial that overlooked the loss would make
        // the empty notes above worthless.
        Assert.Equal(8, new SaveTrial(forgetful, source.Path, folder.Path, notes).Run(count: 8, seed: 1));
    }

    /// <summary>The file comes from version 1.0.0, which wrote no checksums.</summary>
    [Fact]
    public void AnOldSaveOpensWithEverythingInIt()
    {
        using var folder = new TemporaryFolder();
        File.Copy(Path.Combine(AppContext.BaseDirectory, "Saves/1.0.0.db"), folder.File("vrim_db.db"));
        List<string> saved;
        int ground;
        // Closed at the end of the block, before the game opens the same folder.
        using (var store = new SQLiteDB(folder.Path))
        {
            saved = store.Get<List<JsonElement>>(DataService.OBJECTS, []).ConvertAll(static entity => entity.GetProperty("UniqueId").GetProperty("id").GetString()!);
            ground = store.Get<List<JsonElement>>(DataService.UNLOCKED_TILES, []).Count;
        }

        using var game = new CampGame(folder.Path);
        game.Enter();
        // Nothing saved may be missing, and a dead object does not count as present. Further
        // things are allowed.
        Assert.Empty(saved.Except(game.Objects.Where(static entity => !entity.isDeadObject).Select(static entity => entity.uniqueId.id)));
        // At least as much open ground as was saved; more does no harm.
        Assert.True(game.Context.GetGroup(GameMatcher.Tile.NoneOf(GameMatcher.DeadTile, GameMatcher.LockedTile)).Count >= ground);
        var player = game.Contexts.player.playerDataEntity!;
        Assert.Equal((247, 3), (player.xp.point, player.unlockedLands.indices.Count));
        Assert.Equal(48, GameServices.Wallet.GetCurrency("gem"));
        Assert.Empty(game.Errors);
    }
}
