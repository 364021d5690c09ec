/*
 * Serves picture requests in a queue and shares the finished pictures among their holders.
 * GetPreview appends a request and calls Dequeue, which starts the Serve routine if none is
 * active; Serve prepares, draws, cleans up and calls Dequeue for the next. The cache counts the
 * holders of each picture, so every picture received needs one ReleaseTexture with the same id and
 * size. CancelRequest withdraws only what is still waiting.
 */
using System.Collections;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Framework.Core;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Turns things of the camp into pictures of any size, one after the other, and keeps each for as long as somebody holds it.</summary>
public sealed partial class ObjectPreviewer
{
    private static ObjectPreviewer? instance;

    private readonly Stage stage = Stage.Current;
    /// <summary>
    /// The request being served stays at index 0 until Serve has finished with it.
    /// </summary>
    private readonly List<GetPreviewOperation> operations = [];
    private readonly Dictionary<(string Id, int Width, int Height), CachedTextureData> textureCache = [];
    private GetPreviewOperation? activeOp;

    /// <summary>What it waits for happens on the stage, so each stage has its own.</summary>
    public static ObjectPreviewer Instance => instance?.stage == Stage.Current ? instance : instance = new ObjectPreviewer();

    public static ObjectPreviewerSettings Settings => Instance.settings;

    public ObjectPreviewerSettings settings { get; } = new();

    /// <summary>For developers: what is held, and by how many.</summary>
    [TerminalCommand("print_preview_cache")]
    public static void PrintPreviewCache()
    {
        foreach (var (picture, data) in Instance.textureCache)
        {
            Terminal.Logger.Log($"{GetKey(picture.Id, picture.Width, picture.Height)} {data.count}");
        }
    }

    public GetPreviewOperation GetPreview(string id, int width, int height, ObjectPreviewerSettings? overrideSettings = null)
    {
        var operation = new GetPreviewOperation(id, width, height, overrideSettings);
        // Such a request never enters the queue. It comes back already failed and done, so a
        // routine waiting for it can go on to read the error.
        if (width == 0 || height == 0)
        {
            operation.Fail($"Width and height cannot be zero. id: {id}, width: {width}, height: {height}");
            operation.isDone = true;
            return operation;
        }

        operations.Add(operation);
        Dequeue();
        return operation;
    }

    /// <summary>False for the one that is being drawn: its picture will come, and has to be released.</summary>
    public bool CancelRequest(GetPreviewOperation operation)
    {
        if (operation == activeOp)
        {
            return false;
        }

        // A request that has already left the queue is not marked as cancelled, though the answer
        // is still true.
        operation.IsCancelled = operations.Remove(operation);
        return true;
    }

    public void ReleaseTexture(string id, int width, int height)
    {
        // With two holders the first release brings the count from 2 to 1 and keeps the picture;
        // the second brings it to 0 and disposes it. An unknown key is ignored.
        if (textureCache.TryGetValue((id, width, height), out var data) && --data.count == 0)
        {
            data.texture2D.Dispose();
            textureCache.Remove((id, width, height));
        }
    }

    /// <summary>
    /// Settings passed in replace the shared ones entirely. Halves and quarters are cut to whole
    /// pixels: 101 x 50 at half quality becomes 50 x 25.
    /// </summary>
    public (int Width, int Height) GetTextureSize(int width, int height, ObjectPreviewerSettings? overrideSettings = null) =>
        (overrideSettings ?? settings).quality switch
        {
            ObjectPreviewerSettings.Quality.Full => (width, height),
            ObjectPreviewerSettings.Quality.Half => (width / 2, height / 2),
            ObjectPreviewerSettings.Quality.Quarter => (width / 4, height / 4),
            ObjectPreviewerSettings.Quality.Double => (width * 2, height * 2),
            var unknown => throw new ArgumentOutOfRangeException(nameof(overrideSettings), unknown, null),
        };

    /// <summary>
    /// Only a short label for the printed list; the cache itself uses the full tuple. String hashes
    /// differ between runs of .NET, so the numbers cannot be compared across runs.
    /// </summary>
    private static int GetKey(string id, int width, int height) => unchecked((((((17 * 23) + id.GetHashCode()) * 23) + width) * 23) + height);

    private void Dequeue()
    {
        if (activeOp is null && operations.Count > 0)
        {
            activeOp = operations[0];
            SceneAttachment.AttachRoutine(Serve(activeOp));
        }
    }

    /// <summary>Whatever goes wrong with one picture, the next one gets its turn.</summary>
    private IEnumerator Serve(GetPreviewOperation operation)
    {
        SKSurface? surface = null;
        Box area = default;
        // C# allows no yield inside a try block that has a catch, so the two steps are guarded one
        // by one and the wait stands between them.
        Try(() => surface = Prepare(operation, out area));
        if (surface is not null)
        {
            // The object was put up just now and gets the rest of the frame before it is drawn.
            // Cached and failed requests skip the wait.
            yield return Wait.EndOfFrame;
            Try(() => Draw(operation, surface, area));
            surface.Dispose();
        }

        // Reached after failures as well, since Try lets no exception out. The active request must
        // be cleared before Dequeue, or the queue would stand still. Index 0 is still this
        // request, because CancelRequest refuses the active one and new ones are added at the end.
        SceneObjectPool.Instance.PoolObject(activeObject);
        activeObject = null;
        activeOp = null;
        operations.RemoveAt(0);
        Dequeue();

        void Try(Action step)
        {
            try
            {
                step();
            }
            catch (Exception exception)
            {
                operation.Fail(exception.Message);
            }
        }
    }

    private sealed class CachedTextureData(SKImage texture)
    {
        public SKImage texture2D { get; } = texture;

        /// <summary>How many hold it.</summary>
        public int count { get; set; } = 1;
    }
}
