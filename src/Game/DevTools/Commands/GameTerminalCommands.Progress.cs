/*
 * Moves a player's progress from the console: levels, daily quests, currency, discoveries, lands,
 * healing and the outcome of a fight. Most methods change the data of the player, quest or game
 * entities directly and leave what follows to the code that reads it. Before there is a player,
 * the commands that go through RequirePlayer throw, while those that read Player themselves fall
 * back to a default or do nothing. The state they share is in Contexts.sharedInstance.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

/// <summary>Console commands that take the player forward.</summary>
public static partial class GameTerminalCommands
{
    private static PlayerEntity? Player => Contexts.sharedInstance.player.playerDataEntity;

    /// <summary>-1 before there is a player.</summary>
    [TerminalProperty("played_level_count")]
    public static int PlayedLevelCount => Player is { hasMetrics: true } player ? player.metrics.data.playedLevelCount : -1;

    [TerminalProperty("set_level_index")]
    public static int LevelIndex
    {
        get => Player?.levelIndex.currentIndex ?? 0;
        set
        {
            // Checked before the player is looked up, so a negative index throws even when there
            // is no player; a valid one is then ignored.
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            if (Player is { } player)
            {
                (player.levelIndex.currentIndex, player.levelIndex.lastDate) = (value, TimeUtils.GetEpochTimestamp());
            }
        }
    }

    [TerminalCommand("complete_dailyquest", "Completes daily quest with given index")]
    public static void CompleteDailyQuest(int index)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        // The index counts from 0 in the order of the group. One past the end gives null, and
        // nothing happens.
        if (Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest).ElementAtOrDefault(index) is { } quest)
        {
            quest.quest.data.current = quest.quest.data.goal;
            // The progress was written straight into the data; handing that data to ReplaceQuest
            // makes the change pass through the entity too.
            quest.ReplaceQuest(quest.quest.data);
        }
    }

    [TerminalCommand("reset_dailyquests", "Resets daily quest timer and creates new quests")]
    public static void ResetDailyQuests()
    {
        if (RequirePlayer() is { hasDailyQuests: true } player)
        {
            // No quests are made here. The timer is only set to its end, and the code that reads
            // it does the rest.
            player.dailyQuests.remainingTime = 0f;
        }
    }

    [TerminalCommand("add_currency", "Adds currency")]
    public static void AddCurrency(string id, int amount)
    {
        // The list is searched for the whole id, so a part of an id is refused although completion
        // would offer matches for it.
        if (CurrencyIdAutoComplete("").Contains(id))
        {
            AddCurrency(id, amount, "Terminal");
        }
        else
        {
            Terminal.Logger.LogError("Invalid currency id");
        }
    }

    [TerminalCommand("add_power", "Adds power to unlock new lands. WARNING: This command may be broken")]
    public static void AddPower(int amount) => Game.CreateEntity().AddPower(amount);

    [TerminalCommand("complete_all_sleeping", "Recharges all stamina of sleeping harvesters")]
    public static void CompleteAllSleeping()
    {
        foreach (var entity in Game.GetGroup(GameMatcher.Home))
        {
            var rechargeTime = ConfigManager.Of(entity).homeConfig.rechargeTime;
            foreach (var uid in entity.home.queue)
            {
                if (Game.GetEntityWithUniqueId(uid) is { } sleeper)
                {
                    var stamina = ConfigManager.Of(sleeper).harvesterConfig.stamina;
                    // Adds the time that the sleeper's missing stamina takes. With a rechargeTime
                    // of 10, a stamina of 5 and a currentStamina of 2, the timer grows by 10 * 3 =
                    // 30. The shares of all sleepers found in the queue add up in the one timer of
                    // their home.
                    entity.home.timer += rechargeTime * (stamina - sleeper.harvester.currentStamina);
                }
            }
        }
    }

    [TerminalCommand("discover", "Adds object id to discovered list")]
    public static void Discover(string objectId)
    {
        // Comes before the id is checked, so without a player even an unknown id throws. With a
        // player, an unknown id is passed over silently.
        var book = RequirePlayer().discoveryBook;
        if (ConfigManager.GetConfigEntity(objectId) is not { } config)
        {
            return;
        }

        // Several objects can share a chain, so it is added only when the book lacks it. An object
        // without a chain is still recorded below.
        if (config.hasObjectChain && !book.discoveredChains.Contains(config.objectChain.id))
        {
            book.discoveredChains.Add(config.objectChain.id);
        }

        book.discoveredObjects.Add(objectId);
    }

    [TerminalCommand("discover_all", "Adds object id to discovered list")]
    public static void DiscoverAll()
    {
        // Needs no copy of the group, as Discover writes to the player's book and not to the
        // config entities walked here.
        foreach (var config in ConfigManager.GetConfigEntities(ConfigMatcher.Discoverable))
        {
            Discover(config.id.value);
        }
    }

    /// <summary>
    /// Sets the power to the last entry of requiredPower instead of adding to it: with 10, 20 and
    /// 50 it becomes 50. The list must not be empty.
    /// </summary>
    [TerminalCommand("unlock_all_lands")]
    public static void UnlockAllLands() =>
        RequirePlayer().ReplacePower(ConfigManager.Of("fog_area_config").fogAreaConfig.requiredPower[^1]);

    [TerminalCommand("heal_all_unlocked_tiles")]
    public static void HealAllUnlockedTiles()
    {
        // Dead tiles that are still locked are left out. The copy keeps the loop apart from
        // changes to the group as tiles get their new component.
        foreach (var tile in Game.GetGroup(GameMatcher.DeadTile.NoneOf(GameMatcher.LockedTile)).ToArray())
        {
            tile.AddHealTile(tile.deadTile.remainingOrbs, false);
        }
    }

    /// <summary>
    /// Enemies without a health component are not touched; Lose treats players likewise.
    /// </summary>
    [TerminalCommand("win")]
    public static void Win() => EndHealth(GameMatcher.AllOf(GameMatcher.Enemy, GameMatcher.Health));

    [TerminalCommand("lose")]
    public static void Lose() => EndHealth(GameMatcher.AllOf(GameMatcher.Player, GameMatcher.Health));

    internal static void AddCurrency(string id, int amount, string source)
    {
        // A debt would be saved.
        GameServices.Wallet.ChangeCurrency(id, amount);
        // Sent after the wallet has changed, so a change that throws is not reported as earned.
        AnalyticsUtils.SendEconEarnEvent(id, source, amount, null);
    }

    private static void EndHealth(Ecs.Matcher<GameEntity> whose)
    {
        foreach (var entity in Game.GetGroup(whose).ToArray())
        {
            // The first value is kept and only the second drops to 0. What follows from that is
            // left to the code that watches health.
            entity.ReplaceHealth(entity.health.value, 0f);
        }
    }

    private static PlayerEntity RequirePlayer() => Player ?? throw new InvalidOperationException("There is no player yet.");
}
