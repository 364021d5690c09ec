namespace Quorvel.Shadeforge;

/// <summary>Gives back first what ranks highest. Equals keep the order that the heap gives them, so a search repeats itself.</summary>
public sealed class Heap<T>(int maxHeapSize)
    where T : class, IHeapItem<T>
{
    private readonly T?[] items = new T?[maxHeapSize];
    private int currentItemCount;

    public int Count => currentItemCount;

    /// <summary>How many items fit in.</summary>
    public int Capacity => items.Length;

    public void Add(T item)
    {
        item.HeapIndex = currentItemCount;
        items[currentItemCount++] = item;
        SortUp(item);
    }

    public T RemoveFirst()
    {
        var first = items[0]!;
        var last = items[--currentItemCount]!;
        items[0] = last;
        last.HeapIndex = 0;
        SortDown(last);
        return first;
    }

    /// <summary>Call it when the item has come to rank higher.</summary>
    public void UpdateItem(T item) => SortUp(item);

    public bool Contains(T item) => items[item.HeapIndex] == item;

    /// <summary>Forgets all items, those too that were taken out.</summary>
    public void Clear()
    {
        Array.Clear(items);
        currentItemCount = 0;
    }

    private void SortUp(T item)
    {
        while (items[(item.HeapIndex - 1) / 2] is { } parent && item.CompareTo(parent) > 0)
        {
            Swap(item, parent);
        }
    }

    private void SortDown(T item)
    {
        while (true)
        {
            var child = (item.HeapIndex * 2) + 1;
            if (child >= currentItemCount)
            {
                return;
            }

            if (child + 1 < currentItemCount && items[child]!.CompareTo(items[child + 1]) < 0)
            {
                child++;
            }

            if (item.CompareTo(items[child]) >= 0)
            {
                return;
            }

            Swap(item, items[child]!);
        }
    }

    private void Swap(T first, T second)
    {
        (items[first.HeapIndex], items[second.HeapIndex]) = (second, first);
        (first.HeapIndex, second.HeapIndex) = (second.HeapIndex, first.HeapIndex);
    }
}
