using Quorvel.Framework.Core;
using Quorvel.Framework.Http;
using Quorvel.Framework.LineFiles;
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Analytics.Client;

public interface IBuffer
{
    void Send(Event taskEvent);

    /// <summary>Writes what waits to disk.</summary>
    void Persist();

    /// <summary>Sends what waits from earlier.</summary>
    void KickQueue();

    /// <summary>Forgets what waits, on disk too.</summary>
    void Clear();

    void DestroyBuffer();
    bool HasPendingEvents();

    /// <summary>Oldest first.</summary>
    IReadOnlyList<Event> PendingEvents { get; }
}

/// <summary>
/// Delivers events one at a time, oldest first, and keeps on disk what was not delivered yet. A failed one stays at the
/// head until the next event asks for another try. The list belongs to the main thread.
/// </summary>
public abstract class AbstractBuffer : IBuffer
{
    /// <summary>A collector that is away for weeks must not fill the disk: the oldest events go.</summary>
    public const int Limit = 2000;

    private readonly List<Event> events = [];
    private readonly IHttpAdapter http;
    private readonly KAConfig config;
    private readonly string path;
    private readonly byte[] vector;
    private bool isInProgress;
    private bool isDestroyed;
    private int dropped;

    protected AbstractBuffer(string path, byte[] vector, KAConfig config, IHttpAdapter http)
    {
        (this.path, this.vector, this.config, this.http) = (path, vector, config, http);
        logger = QVLogger.GetLogWriter(GetType());
        logger.Info("Buffer created...");
        Load();
    }

    public IReadOnlyList<Event> PendingEvents => events;
    protected LogWriter logger { get; }

    public void Send(Event taskEvent)
    {
        if (events.Count >= Limit)
        {
            // The head may be on its way.
            events.RemoveAt(1);
            if (dropped++ % 100 == 0)
            {
                logger.Warning($"The collector does not answer; {dropped} of the oldest events are dropped so far.");
            }
        }

        events.Add(taskEvent);
        Persist();
        KickQueue();
    }

    public void KickQueue()
    {
        if (isInProgress || isDestroyed || events.Count == 0 || config.Address == null)
        {
            return;
        }

        isInProgress = true;
        var head = events[0];
        HTTPAdapter.SendEvent(http, config, head, () => OnAnswer(head, isDelivered: true), () => OnAnswer(head, isDelivered: false));
    }

    public bool HasPendingEvents() => events.Count > 0;

    public void Clear()
    {
        events.Clear();
        Persist();
    }

    public virtual void DestroyBuffer()
    {
        isDestroyed = true;
        WriteToFile([.. events]);
        logger.Info("BufferTaskQueue destroyed after ticks: 0");
    }

    public abstract void Persist();

    protected Event[] Snapshot() => [.. events];

    /// <summary>Replaces the file as a whole. Without events there is none.</summary>
    protected void WriteToFile(Event[] waiting)
    {
        try
        {
            if (waiting.Length == 0)
            {
                File.Delete(path + ".tmp");
                File.Delete(path);
                return;
            }

            using (var writer = new EncryptedLocalWriter(path + ".tmp", config.FileKey[..32], vector))
            {
                foreach (var entry in waiting)
                {
                    writer.WriteLine(QVJson.Serialize(entry));
                }
            }

            File.Move(path + ".tmp", path, overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            logger.Critical("Failed to write the buffer: " + exception.Message);
        }
    }

    private void OnAnswer(Event head, bool isDelivered)
    {
        isInProgress = false;
        config.isSDKOnline = isDelivered ? "1" : "0";
        if (isDestroyed)
        {
            return;
        }

        if (events.Count == 0 || !ReferenceEquals(events[0], head))
        {
            // It was forgotten on its way.
            KickQueue();
        }
        else if (isDelivered)
        {
            events.RemoveAt(0);
            Persist();
            KickQueue();
        }
        else
        {
            events[0] = events[0].WithOnline("0");
        }
    }

    private void Load()
    {
        if (!File.Exists(path))
        {
            return;
        }

        try
        {
            using var reader = new EncryptedLocalReader(path, config.FileKey[..32], vector);
            while (reader.ReadLine() is { } line)
            {
                if (QVJson.Deserialize<Event>(line) is { } entry)
                {
                    events.Add(entry);
                }
            }
        }
        catch (Exception exception)
        {
            logger.Critical("Failed to load from buffer: " + exception.Message);
        }
    }
}

/// <summary>Writes within the call.</summary>
public sealed class BufferSync(string path, byte[] vector, KAConfig config, IHttpAdapter http) : AbstractBuffer(path, vector, config, http)
{
    public override void Persist() => WriteToFile(Snapshot());
}

/// <summary>Writes beside the game; what changes during a write goes into the next one, all at once.</summary>
public sealed class BufferAsyncThreadOptimized(string path, byte[] vector, KAConfig config, IHttpAdapter http) : AbstractBuffer(path, vector, config, http)
{
    private readonly Lock syncLock = new();
    private Event[]? next;
    private Task writing = Task.CompletedTask;

    public override void Persist()
    {
        lock (syncLock)
        {
            next = Snapshot();
            if (writing.IsCompleted)
            {
                writing = Task.Run(WriteAll);
            }
        }
    }

    public override void DestroyBuffer()
    {
        writing.Wait(TimeSpan.FromSeconds(2));
        base.DestroyBuffer();
    }

    private void WriteAll()
    {
        while (Take() is { } waiting)
        {
            WriteToFile(waiting);
        }
    }

    private Event[]? Take()
    {
        lock (syncLock)
        {
            var taken = next;
            next = null;
            if (taken == null)
            {
                // Whoever persists from here on starts another write.
                writing = Task.CompletedTask;
            }

            return taken;
        }
    }
}
