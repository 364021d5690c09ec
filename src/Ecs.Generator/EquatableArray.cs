/*
 * Wraps an immutable array, whose own equality goes by reference, so that records holding it
 * compare by their items in order.
 */
using System.Collections;
using System.Collections.Immutable;

namespace Quorvel.Ecs.Generator;

/// <summary>An array compared by content, so that an unchanged model does not run the writers again.</summary>
internal readonly struct EquatableArray<T>(IEnumerable<T> items) : IEquatable<EquatableArray<T>>, IEnumerable<T>
{
    private readonly ImmutableArray<T> items = items.ToImmutableArray();

    public int Count => items.Length;

    public T this[int index] => items[index];

    public bool Equals(EquatableArray<T> other) => items.SequenceEqual(other.items);

    public override bool Equals(object? obj) => obj is EquatableArray<T> other && Equals(other);

    /// <summary>
    /// Folds the items in order, starting from 17: a single item with hash 5 gives 17 * 31 + 5 =
    /// 532. Items must not be null.
    /// </summary>
    public override int GetHashCode() => items.Aggregate(17, (hash, item) => (hash * 31) + item!.GetHashCode());

    public IEnumerator<T> GetEnumerator() => ((IEnumerable<T>)items).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
