using System.Collections;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

public sealed partial class DataService
{
    public const string OBJECTS = "objects";
    public const string UNLOCKED_TILES = "unlocked_tiles";
    public const string DEAD_TILES = "dead_tiles";
    public const string PLAYER_DATA = "player_data";
    public const string CAMP_REWARDS = "camp_rewards";
    public const string QUESTS = "quests";

    // Seconds between two saves, when much happens and when nothing seems to.
    private const float ShortestPause = 2;
    private const float LongestPause = 30;

    private Routine? saving;
    private bool isPlaying;
    private bool isChanged;
    private float sinceSave;
    private float playTime;
    private bool isBackedUp;

    /// <inheritdoc cref="Save"/>
    public void SaveCampData(bool flush = false) => Save(flush);

    /// <inheritdoc cref="Save"/>
    public void SavePlayerData(bool flush = false) => Save(flush);

    /// <inheritdoc cref="Save"/>
    public void SaveQuests(bool flush = false) => Save(flush);

    /// <summary>Camp, player and quests are always saved together: a crash must not keep the price and lose the goods.</summary>
    /// <param name="flush">Takes the state of this very moment, for use before something is torn down.</param>
    private void Save(bool flush)
    {
        if (DisablePersistency)
        {
            return;
        }

        isChanged = true;
        if (flush)
        {
            DB.StartWriting();
        }
    }

    private void StartSaving(SQLiteDB store)
    {
        // Whatever is written, the tutorial's progress for example, the rest must be as new.
        store.BeforeWriting += () =>
        {
            if (isPlaying && !DisablePersistency)
            {
                Capture(Contexts.sharedInstance, store);
            }
        };
        Task.Run(SavedComponents.Prepare);
        NoticeChangesOfTheBoard();
        saving?.Stop();
        saving = SceneAttachment.AttachRoutine(KeepSaved(store));
    }

    /// <summary>Whatever a player does moves, makes or uses up objects, so nobody else has to ask for a save.</summary>
    private void NoticeChangesOfTheBoard()
    {
        var objects = Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.GridElement));
        void Notice(GameEntity entity, int index, IComponent component) => isChanged = true;
        objects.Entered += Notice;
        objects.Left += Notice;
    }

    /// <summary>Saves now and then as long as the game runs. When it ends, the save is whole in its one file.</summary>
    private IEnumerator KeepSaved(SQLiteDB store)
    {
        var clock = Stage.Current.Clock;
        try
        {
            while (!DisablePersistency)
            {
                yield return null;

                // Before the first frame of play, player and quests may still be on their way from the store.
                isPlaying = Contexts.sharedInstance.player.isPlayerData;
                if (isPlaying)
                {
                    sinceSave += clock.RealDeltaTime;
                    playTime += clock.RealDeltaTime;
                    if (IsSaveDue(store))
                    {
                        SaveNow(store);
                    }
                }
            }
        }
        finally
        {
            store.Dispose();
        }
    }

    private bool IsSaveDue(SQLiteDB store)
    {
        var isSoon = isChanged && sinceSave >= ShortestPause && !store.HasFailed;
        if (!isSoon && sinceSave < LongestPause)
        {
            return false;
        }

        // What is done and what it pays are separate actions; while one is under way the state is half done.
        return Contexts.sharedInstance.action.Entities.Count == 0 || sinceSave >= 2 * LongestPause;
    }

    private void SaveNow(SQLiteDB store)
    {
        sinceSave = 0;
        try
        {
            store.StartWriting();
        }
        catch (Exception fault)
        {
            // The next save may succeed.
            ErrorReporting.RecordException(fault);
            return;
        }

        if (!isBackedUp && playTime >= LongestPause)
        {
            // The game has run for a while on this save, so it is a good one.
            store.BackupDatabase();
            isBackedUp = true;
        }
    }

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
