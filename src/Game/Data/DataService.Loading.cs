using System.Collections;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Core;

namespace Quorvel.Shadeforge;

public sealed partial class DataService
{
    private static List<Task<GameDataFile>>? ahead;

    /// <summary>Without a window nobody sees the frames between, and a bot plays them faster than a disk reads.</summary>
    public bool WaitsForFiles { get; set; }

    /// <summary>Reads all game data while frames go on.</summary>
    /// <param name="progression">Index of the file, number of files, progress of the file from 0 to 1.</param>
    /// <param name="onComplete">Called once, after the last file.</param>
    /// <param name="onFailed">Called instead when a file cannot be used. Without it the fault ends the loading.</param>
    public void LoadGameData(Action<int, int, float>? progression = null, Action? onComplete = null, Action<Exception>? onFailed = null) =>
        SceneAttachment.AttachRoutine(LoadAssetsInternal(progression, onComplete, onFailed));

    /// <summary>Begins to read the game data for the first loading, while the program is still busy with other things.</summary>
    public static void ReadAhead()
    {
        if (ahead is null)
        {
            ahead = StartReading();
            ahead[^1].ContinueWith(static _ => SavedComponents.Prepare(), TaskScheduler.Default);
        }
    }

    /// <summary>Reads all game data before it returns.</summary>
    public static void LoadGameDataAtOnce()
    {
        foreach (var path in Constants.ResourceKey.DATA_FILES)
        {
            ConfigManager.LoadFile(path);
        }
    }

    /// <summary>One after the other: side by side they would only wait for each other while the JSON library warms up.</summary>
    private static List<Task<GameDataFile>> StartReading()
    {
        var files = new List<Task<GameDataFile>>();
        var last = Task.CompletedTask;
        foreach (var path in Constants.ResourceKey.DATA_FILES)
        {
            var file = last.ContinueWith(_ => GameDataFile.Read(TextAssets.Shipped, path), TaskScheduler.Default);
            files.Add(file);
            last = file;
        }

        return files;
    }

    private IEnumerator LoadAssetsInternal(Action<int, int, float>? progression, Action? onComplete, Action<Exception>? onFailed)
    {
        var files = ahead ?? StartReading();
        // Components belong to one game only.
        ahead = null;
        for (var i = 0; i < files.Count; i++)
        {
            logger.Info("Loading " + Constants.ResourceKey.DATA_FILES[i]);
            if (WaitsForFiles)
            {
                ((IAsyncResult)files[i]).AsyncWaitHandle.WaitOne();
            }

            while (!files[i].IsCompleted)
            {
                progression?.Invoke(i, files.Count, 0);
                yield return null;
            }

            if (onFailed != null && files[i].Exception?.InnerException is { } fault)
            {
                onFailed(fault);
                yield break;
            }

            logger.Info("Deserializing " + Constants.ResourceKey.DATA_FILES[i]);
            ConfigManager.Load(files[i].GetAwaiter().GetResult());
        }

        logger.Info("Data is loaded!");
        onComplete?.Invoke();
    }
}
