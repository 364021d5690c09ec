namespace Quorvel.Framework.Core;

/// <summary>The queue through which a worker thread and the main thread exchange work. No operation waits for items.</summary>
public sealed class ConcurrentQueue<T>
{
    private readonly Lock syncLock = new();
    private readonly Queue<T> queue = [];

    public int Count
    {
        get
        {
            lock (syncLock)
            {
                return queue.Count;
            }
        }
    }

    public static ConcurrentQueue<T> InitFromArray(IEnumerable<T>? items)
    {
        var result = new ConcurrentQueue<T>();
        foreach (var item in items ?? [])
        {
            result.queue.Enqueue(item);
        }

        return result;
    }

    public void Enqueue(T item)
    {
        lock (syncLock)
        {
            queue.Enqueue(item);
        }
    }

    /// <exception cref="InvalidOperationException">The queue is empty.</exception>
    public T Dequeue()
    {
        lock (syncLock)
        {
            return queue.Dequeue();
        }
    }

    /// <exception cref="InvalidOperationException">The queue is empty.</exception>
    public T Peek()
    {
        lock (syncLock)
        {
            return queue.Peek();
        }
    }

    public void Clear()
    {
        lock (syncLock)
        {
            queue.Clear();
        }
    }

    public T[] CopyToArray()
    {
        lock (syncLock)
        {
            return queue.ToArray();
        }
    }
}
