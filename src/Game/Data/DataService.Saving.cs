using System.Collections;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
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

    private const float BetweenBackups = 180;

    private Routine? saving;
    private bool isPlaying;
    private bool isChanged;
    private float sinceSave;
    private bool canCapture = true;
    private float sinceFault;
    private float sinceBackup = BetweenBackups;

    /// <inheritdoc cref="Save"/>
    public void SaveCampData(bool flush = false) => Save(flush);

    /// <inheritdoc cref="Save"/>
    public void SavePlayerData(bool flush = false) => Save(flush);

    /// <inheritdoc cref="Save"/>
    public void SaveQuests(bool flush = false) => Save(flush);

    /// <summary>Why the player's progress does not get to the disk, in words for the player; null as long as it does.</summary>
    public string? Problem
    {
        get
        {
            if (database is not { } store || DisablePersistency)
            {
                return null;
            }

            return !store.HasFile ? "This game is not being saved."
                : !canCapture ? "Your progress is not being saved: something is wrong with the game. Please start it again."
                : !store.HasFailed ? null
                : SaveFile.IsDiskFull(PlayerFolder.Current) ? "Your progress is not being saved: the disk is full."
                : "Your progress is not being saved: the saved game cannot be changed.";
        }
    }

    /// <summary>Something went wrong in this frame, so the state may be wrong too.</summary>
    public void NoteFault() => sinceFault = 0;

    /// <summary>Saves the state of this moment and backs it up. Returns when that is on the disk; false when it is not.</summary>
    public bool SaveAtOnce()
    {
        if (DisablePersistency)
        {
            return true;
        }

        try
        {
            SaveCampData();
            SetVersion();
            var isSaved = DB.Flush();
            if (isSaved && IsTrusted)
            {
                BackUp(DB);
            }

            return isSaved;
        }
        catch (Exception fault)
        {
            ErrorReporting.RecordException(fault);
            canCapture = false;
            return false;
        }
    }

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
                    sinceFault += clock.RealDeltaTime;
                    sinceBackup += clock.RealDeltaTime;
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

        // What is done and what it pays are separate actions; while one is under way the state is half done. So it may be
        // after a fault. But a fault that stays must not cost the player the evening.
        return (Contexts.sharedInstance.action.Entities.Count == 0 && sinceFault >= ShortestPause) || sinceSave >= 2 * LongestPause;
    }

    private void SaveNow(SQLiteDB store)
    {
        sinceSave = 0;
        try
        {
            store.StartWriting();
            canCapture = true;
        }
        catch (Exception fault)
        {
            // The next save may succeed.
            ErrorReporting.RecordException(fault);
            canCapture = false;
            return;
        }

        if (IsTrusted && sinceBackup >= BetweenBackups)
        {
            BackUp(store);
        }
    }

    /// <summary>The game has run on this state for a while without any fault, so it is a good one.</summary>
    private bool IsTrusted => sinceFault >= LongestPause;

    private void BackUp(SQLiteDB store)
    {
        sinceBackup = 0;
        store.BackupDatabase();
    }
}
