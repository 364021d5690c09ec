/*
 * Writes a save with certain discoveries and levels, starts the game again and reads which lesson
 * groups count as taught. The progress of the tutorial is thus worked out from what the player has
 * done.
 */
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Tutorial;

/// <summary>Games that were saved before there were lessons go on without them.</summary>
public sealed class TaughtBeforeTests
{
    [Theory]
    [InlineData("", "", "")]
    [InlineData("tree_2", "", "game_start")]
    [InlineData("tree_2 minion_1", "tutorial_level", "game_start GameStart_1 InGame BasicGameplayVideo FirstLootOpen DailyQuests_2")]
    [InlineData(
        "tree_2 minion_1 juice_bottle",
        "tutorial_level mission_4",
        "game_start GameStart_1 InGame BasicGameplayVideo FirstLootOpen DailyQuests_2 Harvestor_Discovery OGeneratorsVideo MossVideo PGeneratorsVideo Armored_1")]
    public void WhatAPlayerHasDoneNeedsNoLesson(string found, string levels, string taught)
    {
        var game = new CampGame();
        game.Enter();
        var player = game.Contexts.player.playerDataEntity!;
        player.RemoveDailyQuests();
        player.discoveryBook.discoveredObjects.Clear();
        // An empty text must give no entries at all, or the book would hold a discovery without a
        // name.
        player.discoveryBook.discoveredObjects.AddRange(found.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        foreach (var level in levels.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            player.metrics.data.levelAttempts[level] = 1;
            // The count stays 1 even for two levels, so the groups expected for a certain level
            // must follow from levelAttempts.
            player.ReplaceMetrics(player.metrics.data with { completedLevelCount = 1 });
        }

        GameServices.Data.SavePlayerData();
        // The restarted game reads from storage, so the data has to be written out before.
        GameServices.Data.DB.Flush();
        using var later = game.Restart();

        Assert.Equal(taught, string.Join(' ', AppServices.Tutorial.TutorialData.completedGroup));
    }
}
