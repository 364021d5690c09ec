/*
 * Builds the shared game state anew for one test and gathers the errors that are reported
 * meanwhile. The constructor goes in a fixed order: stage, random seed, contexts, services, game
 * data and then the fixed figures, which need the data. Errors come in two ways, through the
 * engine log's sink and through a plugin in the framework's logger, and Dispose undoes both. As
 * the state is static, only one world can be in use at a time.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Database;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;
using Quorvel.Shadeforge;

// The game has one world, and it is shared.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Quorvel.Game.Tests;

/// <summary>A fresh game for one test: the game data with figures that stay, an empty world, and everything that went wrong in it.</summary>
public sealed class GameWorld : IDisposable
{
    /// <summary>
    /// Taken by the field initialiser, before the constructor's body puts its own sink in place, so
    /// that Dispose can give the former one back.
    /// </summary>
    private readonly Action<EngineLog.Level, string, Exception?> sink = EngineLog.Sink;
    private readonly FaultPlugin faults;

    public GameWorld()
    {
        Stage.Current = new Stage();
        LastGame.Forget();
        // The same seed each time makes random choices repeat from run to run.
        RandomSource.Shared.Seed(1);
        EngineLog.Sink = (level, message, _) =>
        {
            if (level == EngineLog.Level.Error)
            {
                Errors.Add(message);
            }
        };
        ContextInitializer.Initialize();
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(new StoredSettings())),
            [typeof(IAnalyticsService)] = new AnalyticsService([]),
        });
        DataService.LoadGameDataAtOnce();
        FixedFigures.Set();
        faults = new FaultPlugin(Errors);
        QVLogger.GetInstance().GetPluginContainer().AddPlugin(faults);
    }

    public List<string> Errors { get; } = [];

    public Contexts Contexts => Contexts.sharedInstance;

    /// <summary>A camp of living, open ground.</summary>
    public EntityGrid AddCamp(int width, int height)
    {
        var grid = GameServices.Entity.CreateCampGrid(new Vector2Int(width, height)).grid.grid;
        for (var x = 0; x < width; x++)
        {
            for (var y = 0; y < height; y++)
            {
                GameServices.Entity.CreateCampTile("ground_1", new Vector2Int(x, y));
            }
        }

        return grid;
    }

    public void Dispose()
    {
        LastGame.ForgetServices();
        EngineLog.Sink = sink;
        QVLogger.GetInstance().GetPluginContainer().RemovePlugin(faults);
    }

    private sealed class FaultPlugin(List<string> errors) : IPlugin
    {
        public void Write(LogFormatter record)
        {
            // Lower levels are ignored, so a test may cause warnings and still find Errors empty.
            if (record.logLevel is LogLevel.Critical or LogLevel.Fatal)
            {
                errors.Add(record.message);
            }
        }
    }
}
