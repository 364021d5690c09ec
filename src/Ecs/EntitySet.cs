using System.Collections;

namespace Quorvel.Ecs;

/// <summary>
/// A live set of entities in the order in which they joined. Enumerating it reads a snapshot, so the loop may create,
/// change and destroy entities as it likes; steady use allocates nothing.
/// </summary>
public class EntitySet<TEntity> : IReadOnlyCollection<TEntity>
    where TEntity : Entity
{
    // Leaving keeps the order of the others: it leaves a gap, and the gaps are closed once they outnumber the members.
    private const int GapsAllowed = 32;

    private readonly List<TEntity?> slots = [];
    private readonly Dictionary<TEntity, int> slotOf = [];
    private readonly Stack<List<TEntity>> buffers = [];

    internal EntitySet()
    {
    }

    public int Count => slotOf.Count;

    /// <summary>Empties the buffer and fills it with the members.</summary>
    public void CopyTo(List<TEntity> buffer)
    {
        buffer.Clear();
        foreach (var entity in slots)
        {
            if (entity is not null)
            {
                buffer.Add(entity);
            }
        }
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<TEntity> IEnumerable<TEntity>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal bool Join(TEntity entity)
    {
        if (!slotOf.TryAdd(entity, slots.Count))
        {
            return false;
        }

        slots.Add(entity);
        return true;
    }

    internal void Leave(TEntity entity)
    {
        if (!slotOf.Remove(entity, out var slot))
        {
            return;
        }

        if (slot == slots.Count - 1)
        {
            slots.RemoveAt(slot);
            return;
        }

        slots[slot] = null;
        if (slots.Count > (slotOf.Count * 2) + GapsAllowed)
        {
            CloseGaps();
        }
    }

    internal void Empty()
    {
        slots.Clear();
        slotOf.Clear();
    }

    private void CloseGaps()
    {
        slots.RemoveAll(entity => entity is null);
        for (var slot = 0; slot < slots.Count; slot++)
        {
            slotOf[slots[slot]!] = slot;
        }
    }

    public struct Enumerator : IEnumerator<TEntity>
    {
        private readonly EntitySet<TEntity> set;
        private readonly List<TEntity> snapshot;
        private int next;

        internal Enumerator(EntitySet<TEntity> set)
        {
            this.set = set;
            snapshot = set.buffers.TryPop(out var buffer) ? buffer : [];
            set.CopyTo(snapshot);
        }

        public TEntity Current { get; private set; } = null!;

        readonly object IEnumerator.Current => Current;

        /// <summary>Lets a loop go through an enumeration that has begun already.</summary>
        public readonly Enumerator GetEnumerator() => this;

        public bool MoveNext()
        {
            if (next >= snapshot.Count)
            {
                return false;
            }

            Current = snapshot[next++];
            return true;
        }

        public void Reset() => next = 0;

        public readonly void Dispose()
        {
            snapshot.Clear();
            set.buffers.Push(snapshot);
        }
    }
}
