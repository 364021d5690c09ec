/*
 * Counts what a running game holds into one table of names and numbers, so that two moments can be
 * compared. The constructor fills it once, from the camp, the quests and the player, and nothing
 * changes it later. FindLost then takes a missing name as 0, which makes a thing that is gone and
 * a thing that shrank the same kind of loss.
 */
using System.Globalization;

namespace Quorvel.Shadeforge;

/// <summary>Everything in the running game that a player would miss, each with how much there is of it.</summary>
internal sealed class Belongings
{
    private readonly Dictionary<string, double> amounts = [];

    public Belongings(Contexts contexts)
    {
        AddCamp(contexts.game);
        foreach (var quest in contexts.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.DailyQuest, QuestMatcher.Quest)))
        {
            // The 1 stands for the quest itself: without progress it would otherwise be 0, and its
            // disappearance would go unnoticed.
            amounts["quest " + quest.id.value] = 1 + quest.quest.data.current;
        }

        if (contexts.player.playerDataEntity is { } player)
        {
            AddPlayer(player);
        }
    }

    /// <summary>What there is less of later, each named by what it belongs to.</summary>
    public List<string> FindLost(Belongings later) =>
        [.. amounts.Where(part => later.amounts.GetValueOrDefault(part.Key) < part.Value).Select(static part => part.Key)];

    public double GetAmount(string name) => amounts.GetValueOrDefault(name);

    private void AddCamp(GameContext game)
    {
        // Nobody misses a bubble, only what it holds.
        foreach (var entity in game.GetGroup(GameMatcher.CampObject.NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed, GameMatcher.Bubble)))
        {
            // Equal objects add up under their bare id, with no word before it, because KillTrial
            // asks for amounts by the ids that it reads from the save.
            amounts[entity.id.value] = amounts.GetValueOrDefault(entity.id.value) + 1;
        }

        foreach (var tile in game.GetGroup(GameMatcher.Tile.NoneOf(GameMatcher.LockedTile, GameMatcher.DeadTile)))
        {
            // SaveTrial takes the word before the space as the kind of thing and makes an
            // exception for "ground", so keep these prefixes.
            amounts[$"ground {tile.gridElement.position}"] = 1;
        }
    }

    private void AddPlayer(PlayerEntity player)
    {
        amounts["xp"] = player.xp.point;
        amounts["lands"] = player.unlockedLands.indices.Count;
        amounts["discoveries"] = player.discoveryBook.discoveredObjects.Count;
        amounts["purchases"] = player.ingamePurchases.dict.Values.Sum();
        amounts["levels"] = player.metrics.data.completedLevelCount;
        foreach (var (id, amount) in player.currency.dict)
        {
            // Fractions do not count: going from 10.7 to 10.2 is 10 both times and no loss.
            amounts["currency " + id] = Math.Floor(amount);
        }

        foreach (var (type, stat) in player.droneStats.Stats)
        {
            amounts["drone " + type.ToString(CultureInfo.InvariantCulture)] = stat.Level;
        }
    }
}
