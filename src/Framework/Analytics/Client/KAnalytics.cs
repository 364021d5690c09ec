using Quorvel.Engine.Scene;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Analytics.Client;

/// <summary>
/// The client at work: it notes installation and logins, counts sessions and hands every event to the buffer. It does so only
/// while it is switched on. Once its data is destroyed it stays silent until the program ends.
/// </summary>
public sealed class KAnalytics
{
    private const string STORE = "kelm_analytics_store";
    private const string BUFFER = "kelm_analytics_buffer";
    private const string INSTALL_SENT = "installSent";

    private readonly LogWriter logger = QVLogger.GetLogWriter<KAnalytics>();
    private readonly IHttpAdapter http;
    private readonly DictionaryFile store;
    private readonly IBuffer buffer;
    private readonly SceneAdapter hook;

    /// <summary>None while the client is off.</summary>
    private Session? session;
    private bool isPaused;
    private bool isTerminated;

    public KAnalytics(KAConfig config, IHttpAdapter http)
    {
        this.config = config;
        this.http = http;
        var vector = Convert.FromHexString(config.FileKey[32..]);
        store = new DictionaryFile(Path.Combine(config.Folder, STORE), config.FileKey[..32], vector);
        var path = Path.Combine(config.Folder, BUFFER);
        buffer = config.bufferType == BufferType.SYNC ? new BufferSync(path, vector, config, http) : new BufferAsync(path, vector, config, http);
        hook = Stage.Current.Add("_kelm_analytics").Add<SceneAdapter>();
        hook.AddListeners(OnPause, Terminate);
    }

    public KAConfig config { get; }
    public bool IsEnabled => session != null;
    public IReadOnlyList<Event> PendingEvents => buffer.PendingEvents;

    /// <summary>Switched off, it forgets what waits and all sessions; it remembers only that this installation is known.</summary>
    public void Enable(bool isEnabled)
    {
        if (isTerminated || (isEnabled && IsEnabled))
        {
            return;
        }

        if (!isEnabled)
        {
            session = null;
            buffer.Clear();
            Session.Forget(store);
            return;
        }

        session = new Session(store);
        if (!store.HasKey(INSTALL_SENT))
        {
            Send(EventType.INSTALL);
            store.SetBool(INSTALL_SENT, true);
            store.Write();
        }

        Send(EventType.LOGIN);
    }

    public void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? parameters) => Send(EventType.EVENT, parameters, eventName);

    public void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters) => Send(EventType.REVENUE, parameters, amount: amount);

    /// <summary>For the verification of a purchase, which sends it itself.</summary>
    public Event? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters) =>
        session == null ? null : EventFactory.CreateEvent(session, EventType.SERVER_REVENUE, parameters, null, amount, config);

    public void TrackAttribution(string attributionId, string advertisingId)
    {
        if (session == null)
        {
            return;
        }

        var payload = new Dictionary<string, string> { ["adid"] = attributionId, ["idfa"] = advertisingId, ["platform"] = "android" };
        var mapping = EventFactory.CreateEvent(session, EventType.EVENT, payload, "id_mapping", 0, config);
        http.Post(config.AttributionAddress, Core.QVJson.Serialize(mapping), (text, error, _, _, _) =>
            logger.Debug($"Attribution sending results in {(error == HttpError.None && text == "ok" ? "success" : "fail")}."));
    }

    public void DestroyAnalyticsData()
    {
        Enable(false);
        Terminate();
        store.Delete();
    }

    public bool HasPendingEvents() => buffer.HasPendingEvents();

    private void Send(EventType type, IReadOnlyDictionary<string, string>? parameters = null, string? eventName = null, int amount = 0)
    {
        if (session != null)
        {
            var created = EventFactory.CreateEvent(session, type, parameters, eventName, amount, config);
            if (config.Mode == Mode.DEBUG)
            {
                logger.Info("Sending event: " + Core.QVJson.Serialize(created));
            }

            buffer.Send(created);
        }
    }

    private void OnPause(bool pauses)
    {
        if (pauses == isPaused)
        {
            return;
        }

        isPaused = pauses;
        if (session == null)
        {
            return;
        }

        if (isPaused)
        {
            session.EndSession();
            return;
        }

        var before = session.GetIndex();
        session = new Session(store);
        if (session.GetIndex() != before)
        {
            Send(EventType.LOGIN);
        }
    }

    private void Terminate()
    {
        if (isTerminated)
        {
            return;
        }

        isTerminated = true;
        session?.EndSession();
        session = null;
        buffer.DestroyBuffer();
        hook.RemoveListeners();
        hook.Node.Destroy();
    }
}

/// <summary>Tells the client when the game rests and ends.</summary>
public sealed class SceneAdapter : SceneComponent, IApplicationListener
{
    private Action<bool>? pause;
    private Action? quit;

    public void AddListeners(Action<bool> onPause, Action onQuit) => (pause, quit) = (onPause, onQuit);

    public void RemoveListeners() => (pause, quit) = (null, null);

    public void OnPause(bool isPaused) => pause?.Invoke(isPaused);

    public void OnQuit() => quit?.Invoke();
}
