/*
 * Passes analytics calls on to a list of adapters, in list order, and hands events from the
 * adapters to the subscribers of implementationEventDelegate. The constructor ties the adapters to
 * this service, Wake reads the environment, and Start sets isReady once each adapter reports
 * ready. Until then tracking and publishing are dropped with a critical log entry, while Enable,
 * DestroyAnalyticsData and the context calls go through regardless. Wake belongs before Enable,
 * because AdjustAdapter reads Environment when it first starts its client.
 */
using Quorvel.Engine;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Analytics;

public sealed class AnalyticsService : AbstractService, IAnalyticsService
{
    private readonly List<IAnalyticsAdapter> implementations;
    /// <summary>
    /// Set only at the end of Start and not taken back afterwards, not even by Destroy.
    /// </summary>
    private bool isReady;

    /// <summary>Without a list events go to the collector of this installation, if it has one.</summary>
    public AnalyticsService(List<IAnalyticsAdapter>? implementations = null)
    {
        this.implementations = implementations ?? [new KelmAnalyticsAdapter(), new AdjustAdapter(new AbsentAdjust())];
        this.implementations.ForEach(adapter => adapter.SetService(this));
    }

    public event Action<AnalyticsImplementationEvent>? implementationEventDelegate;

    public QVEnvironment Environment { get; private set; }

    public bool IsReady() => isReady;

    public void Wake()
    {
        var context = Context.GetInstance();
        if (!context.HasContext(AnalyticsServiceConsts.Context.NAME))
        {
            logger.Critical($"The context '{AnalyticsServiceConsts.Context.NAME}' is not defined. Analytics Service will not be initialized.");
            return;
        }

        // A null or a value of another type counts as PRODUCTION, and AdjustAdapter then starts
        // its client outside the sandbox.
        Environment = context.GetData(AnalyticsServiceConsts.Context.NAME, AnalyticsServiceConsts.Context.ENVIRONMENT) as QVEnvironment?
            ?? QVEnvironment.PRODUCTION;
        implementations.ForEach(adapter => adapter.Wake());
    }

    public void Start()
    {
        if (!ServiceLocator.HasService<IPersistencyService>())
        {
            logger.Critical("IPersistencyService is required for AnalyticsService. Please Boot this service first.");
            return;
        }

        foreach (var adapter in implementations)
        {
            adapter.Start();
            if (!adapter.IsReady())
            {
                logger.Critical($"'{adapter.GetImplementationId()}' AnalyticsAdapter is not ready. Please check the Config.");
                // One adapter that is not ready stops the whole start. If the second of three
                // fails, the first has been started, the third is not, and the service stays not
                // ready for all of them.
                return;
            }
        }

        isReady = true;
    }

    public void Destroy() => implementations.ForEach(adapter => adapter.Destroy());

    public void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? data)
    {
        if (CheckReady())
        {
            implementations.ForEach(adapter => adapter.TrackEvent(eventName, data));
        }
    }

    public void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters)
    {
        if (CheckReady())
        {
            implementations.ForEach(adapter => adapter.TrackRevenue(amount, parameters));
        }
    }

    public void PublishEvent(AnalyticsImplementationEvent analyticsEvent)
    {
        if (CheckReady())
        {
            implementationEventDelegate?.Invoke(analyticsEvent);
        }
    }

    /// <summary>
    /// Needs no ready service. An id that no adapter carries, or null, gives null instead of an
    /// error.
    /// </summary>
    public object? CreateServerRevenueEvent(string? implementationId, int amount, IReadOnlyDictionary<string, string>? parameters) =>
        GetImplementationById(implementationId)?.CreateServerRevenueEvent(amount, parameters);

    /// <summary>
    /// There is no ready check here, so an adapter has to guard itself, as AdjustAdapter does by
    /// joining the flag with its own isReady.
    /// </summary>
    public void Enable(bool isEnabled) => implementations.ForEach(adapter => adapter.Enable(isEnabled));

    /// <summary>On its way down to the files each step writes its number into the log, so that one sees how far a deletion came.</summary>
    public void DestroyAnalyticsData() => implementations.ForEach(adapter =>
    {
        EngineLog.Info("------------------------------- delete 001");
        adapter.DestroyAnalyticsData();
    });

    public IAnalyticsAdapter? GetImplementationById(string? id) => implementations.Find(adapter => adapter.GetImplementationId() == id);

    public void AddConfigFromContext(string key, Func<string> value) =>
        implementations.ForEach(adapter => adapter.AddConfigFromContext(key, value));

    public void RemoveConfigFromContext(string key) => implementations.ForEach(adapter => adapter.RemoveConfigFromContext(key));

    private bool CheckReady()
    {
        if (!isReady)
        {
            logger.Critical("You cannot use this service, because it is not ready. Please make sure that is properly booted.");
        }

        return isReady;
    }
}
