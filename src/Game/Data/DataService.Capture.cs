using Quorvel.Engine;

namespace Quorvel.Shadeforge;

public sealed partial class DataService
{
    /// <summary>Puts the state of this moment into the store, all of it together.</summary>
    private void Capture(Contexts contexts, SQLiteDB store)
    {
        isChanged = false;
        if (contexts.player.playerDataEntity is not { } player)
        {
            return;
        }
        // The session lasts from when the camp is whole to when it is cleared away.
        if (contexts.game.hasCampSession)
        {
            CaptureCamp(contexts.game, store);
        }

        if (contexts.game.campRewardsEntity is { } rewards)
        {
            store.Set(CAMP_REWARDS, Write(rewards.ToDict([])));
        }
        else
        {
            store.Delete(CAMP_REWARDS);
        }

        store.Set(PLAYER_DATA, Write(player.ToDict(SavedComponents.Player)));
        store.Set(QUESTS, Write(contexts.quest.GetGroup(QuestMatcher.DailyQuest).ToList(SavedComponents.Quests)));
    }

    private static void CaptureCamp(GameContext game, SQLiteDB store)
    {
        var objects = game.GetGroup(GameMatcher.CampObject.NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed));
        var deadTiles = new List<SaveData_DeadTile>();
        var unlockedTiles = new List<SaveData_UnlockedTile>();
        foreach (var tile in game.GetGroup(GameMatcher.Tile.NoneOf(GameMatcher.LockedTile)))
        {
            var position = tile.gridElement.position;
            if (!tile.hasDeadTile)
            {
                unlockedTiles.Add(new SaveData_UnlockedTile
                {
                    position = position,
                    mossTimer = tile.hasMossGeneration ? tile.mossGeneration.timer : 0,
                    mossDuration = tile.hasMossGeneration ? tile.mossGeneration.duration : 0,
                });
            }
            else if (tile.deadTile.remainingOrbs != tile.deadTile.requiredOrbs)
            {
                deadTiles.Add(new SaveData_DeadTile { position = position, heal = tile.deadTile.remainingOrbs });
            }
        }

        store.Set(OBJECTS, Write(objects.ToList(SavedComponents.Objects)));
        store.Set(DEAD_TILES, Write(deadTiles));
        store.Set(UNLOCKED_TILES, Write(unlockedTiles));
    }

    /// <summary>Grey ground that was healed in part.</summary>
    public struct SaveData_DeadTile
    {
        public Vector2Int position;

        /// <summary>The healing that it still needs.</summary>
        public int heal;
    }

    /// <summary>Living ground; both times are 0 where no moss grows.</summary>
    public struct SaveData_UnlockedTile
    {
        public Vector2Int position;
        public float mossTimer;
        public float mossDuration;
    }
}
