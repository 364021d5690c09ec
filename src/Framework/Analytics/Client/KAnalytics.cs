/*
 * Turns tracking calls into events and passes them to a buffer that keeps them on disk until they
 * are delivered. The session field is the switch: Enable sets or clears it, and while it is null
 * events are neither made nor sent. A scene adapter reports pause and quit; a pause stores the
 * session's end, and the return decides whether play goes on in the same session or a new login is
 * due. Terminate ends all this for good, and DestroyAnalyticsData builds on Enable and Terminate
 * to erase what is stored.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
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
    /// <summary>
    /// Followed even while the client is off, so that repeated reports can be told from real
    /// changes.
    /// </summary>
    private bool isPaused;
    private bool isTerminated;

    public KAnalytics(KAConfig config, IHttpAdapter http)
    {
        this.config = config;
        this.http = http;
        Trace("Initializing Kelm Analytics in DEBUG mode.");
        // FileKey holds 64 hexadecimal digits: the first 32 are the key and the rest the vector,
        // 16 bytes once converted. A shorter or malformed string throws here.
        var vector = Convert.FromHexString(config.FileKey[32..]);
        store = new DictionaryFile(Path.Combine(config.Folder, STORE), config.FileKey[..32], vector);
        var path = Path.Combine(config.Folder, BUFFER);
        // ASYNC and ASYNC_THREAD_OPTIMIZED both get the second kind. Either one loads the events
        // left on disk at once, but they start to go out only with the next Send.
        buffer = config.bufferType == BufferType.SYNC ? new BufferSync(path, vector, config, http) : new BufferAsyncThreadOptimized(path, vector, config, http);
        Trace("Initializing scene adapter.");
        hook = Stage.Current.Add("_kelm_analytics").Add(new SceneAdapter { IsDebug = IsDebug });
        hook.AddListeners(OnPause, Terminate);
    }

    public KAConfig config { get; }
    public bool IsEnabled => session != null;
    private bool IsDebug => config.Mode == Mode.DEBUG;
    public IReadOnlyList<Event> PendingEvents => buffer.PendingEvents;

    /// <summary>Switched off, it forgets what waits and all sessions; it remembers only that this installation is known.</summary>
    public void Enable(bool isEnabled)
    {
        // Only switching on is skipped when nothing would change. Switching off runs even without
        // a session, because the buffer may have loaded events from an earlier run that must be
        // cleared.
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

        // The session has to exist before the sends below, since Send drops everything without
        // one.
        session = CreateSession();
        if (!store.HasKey(INSTALL_SENT))
        {
            Trace("Tracking install.");
            Send(EventType.INSTALL);
            // Set after the event is handed over, so a stop between the two sends the install
            // again at the next start and does not skip it.
            store.SetBool(INSTALL_SENT, true, flush: true);
        }

        Trace("Tracking login.");
        Send(EventType.LOGIN);
    }

    public void TrackEvent(string eventName, IReadOnlyDictionary<string, string>? parameters)
    {
        Trace("Tracking Event.");
        Send(EventType.EVENT, parameters, eventName);
    }

    public void TrackRevenue(int amount, IReadOnlyDictionary<string, string>? parameters)
    {
        Trace("Tracking Revenue.");
        Send(EventType.REVENUE, parameters, amount: amount);
    }

    /// <summary>For the verification of a purchase, which sends it itself.</summary>
    public Event? CreateServerRevenueEvent(int amount, IReadOnlyDictionary<string, string>? parameters)
    {
        Trace("Creating Server Revenue Event.");
        return session == null ? null : EventFactory.CreateEvent(session, EventType.SERVER_REVENUE, parameters, null, amount, config);
    }

    public void TrackAttribution(string attributionId, string advertisingId)
    {
        if (session == null)
        {
            return;
        }

        Trace("Tracking Attribution.");
        var payload = new Dictionary<string, string> { ["adid"] = attributionId, ["idfa"] = advertisingId, ["platform"] = "android" };
        var mapping = EventFactory.CreateEvent(session, EventType.EVENT, payload, "id_mapping", 0, config);
        // Attribution goes straight out and does not pass through the buffer, so it never shows
        // among the pending events.
        logger.Info("Sending attribution: " + ForLog(mapping));
        HTTPAdapter.SendAttribution(
            http, config, mapping,
            () => Trace("Attribution sending results in success."), () => Trace("Attribution sending results in fail."));
    }

    public void DestroyAnalyticsData()
    {
        EngineLog.Info("------------------------------- delete 004");
        // This must precede Terminate, after which Enable returns at once and the buffer would
        // keep its events. With the buffer emptied and the session gone, Terminate has no events
        // to write back and no session end to store.
        Enable(false);
        Terminate();
        // Goes on from the numbers 002 to 004 logged on the way here, giving 005 to 008. The loop
        // only reports; the store is deleted after it.
        var number = 5;
        foreach (var file in (string[])[STORE, STORE + ".signature", STORE + ".tmp", BUFFER])
        {
            var path = Path.Combine(config.Folder, file);
            EngineLog.Info($"------------------------------- delete {number++:000} {path} -- {File.Exists(path)}");
        }

        store.Delete();
    }

    public bool HasPendingEvents() => buffer.HasPendingEvents();

    private void Send(EventType type, IReadOnlyDictionary<string, string>? parameters = null, string? eventName = null, int amount = 0)
    {
        if (session != null)
        {
            var created = EventFactory.CreateEvent(session, type, parameters, eventName, amount, config);
            logger.Info("Sending event: " + ForLog(created));
            buffer.Send(created);
        }
    }

    private Session CreateSession()
    {
        logger.Log(LogLevel.Custom, "Creating session", QVLogger.COLOR__YELLOW);
        return new Session(store);
    }

    /// <summary>The log outlives a refusal, so what an event says about the player does not belong there.</summary>
    private string ForLog(Event record) => IsDebug ? QVJson.Serialize(record) : record.d.GetValueOrDefault("ev") ?? record.e;

    /// <summary>For who builds the game, not for who plays it.</summary>
    private void Trace(string message)
    {
        if (IsDebug)
        {
            logger.Info(message);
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
            // The last frame counts as the end, not the present moment, which may be long after
            // play stopped.
            session.EndSession(hook.LastFrame);
            return;
        }

        var before = session.GetIndex();
        // The new session reads the stored end. With an end at 1000, a return at 1299 keeps index
        // 7 and sends nothing; at 1300 the index becomes 8 and a login follows.
        session = CreateSession();
        if (session.GetIndex() != before)
        {
            logger.Log(LogLevel.Custom, "Session is a new session, tracking new login.", QVLogger.COLOR__YELLOW);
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
        // A pause has already stored the end of the session, so it is not written a second time.
        if (!isPaused)
        {
            session?.EndSession(hook.LastFrame);
        }

        session = null;
        // Writes the undelivered events to disk, where the next start finds them.
        buffer.DestroyBuffer();
        Trace("Destroying scene adapter.");
        hook.RemoveListeners();
        hook.Node.Destroy();
    }
}
