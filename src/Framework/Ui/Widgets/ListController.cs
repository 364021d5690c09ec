/*
 * Hands out list elements from a pool and calls the template function only when the pool is empty.
 * CreateList clears the list and then adds one element at a time. ClearList and RemoveElement
 * deactivate elements and put them back in the pool, still parented below the node. Parts of an
 * element that implement IListElement hear of both moves.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.UI;

/// <summary>A component of a list's element that hears when it is used and put aside.</summary>
public interface IListElement
{
    void Showed();

    void Pooled();
}

/// <summary>
/// A list of equal elements below its node, made from one template. Elements are kept and come back in their old order
/// when the list is built anew.
/// </summary>
public sealed class ListController(Func<SceneNode> prefab) : SceneComponent
{
    /// <summary>
    /// The front is handed out first, and Return also inserts at the front.
    /// </summary>
    private readonly List<SceneNode> pooledListElements = [];
    private readonly List<SceneNode> listElements = [];

    /// <summary>Those shown, in order; the list itself, not a copy.</summary>
    public IReadOnlyList<SceneNode> GetElements() => listElements;

    /// <summary>
    /// An amount of zero or less only clears the list.
    /// </summary>
    public void CreateList(int amount, Action<int, SceneNode>? onElementCreated = null, Action<SceneNode>? onElementPooled = null)
    {
        ClearList(onElementPooled);
        for (var i = 0; i < amount; i++)
        {
            var index = i;
            AddElement(element => onElementCreated?.Invoke(index, element));
        }
    }

    public void CreateList<T>(int amount, Action<int, T> onElementCreated, Action<SceneNode>? onElementPooled = null)
        where T : class => CreateList(amount, (index, element) => onElementCreated(index, ComponentOf<T>(element)), onElementPooled);

    public void AddElement(Action<SceneNode>? onElementCreated = null)
    {
        SceneNode element;
        if (pooledListElements.Count > 0)
        {
            element = pooledListElements[0];
            pooledListElements.RemoveAt(0);
        }
        else
        {
            element = prefab();
            element.Parent = Node;
            (element.Scale, element.Position) = (Vector2.One, Vector3.Zero);
        }

        // The element is listed, moved behind its siblings and activated before the callback, so
        // the callback can already find it in GetElements.
        listElements.Add(element);
        element.SiblingIndex = int.MaxValue;
        element.Active = true;
        onElementCreated?.Invoke(element);
        // Comes after the callback, so Showed finds the element already filled in.
        Tell(element, includeInactive: false, static part => part.Showed());
    }

    public void AddElement<T>(Action<T> onElementCreated)
        where T : class => AddElement(element => onElementCreated(ComponentOf<T>(element)));

    public void RemoveElement(SceneNode element)
    {
        if (!listElements.Remove(element))
        {
            EngineLog.Warning($"The list element '{element.Name}' is already pooled");
            return;
        }

        Return(element);
        // Return has already deactivated the element, so inactive parts must be included or none
        // would hear.
        Tell(element, includeInactive: true, static part => part.Pooled());
    }

    public void ClearList(Action<SceneNode>? onElementPooled = null)
    {
        // Runs backwards because each element goes to the front of the pool: A, B, C go in as C,
        // B, A, and the pool then starts A, B, C.
        for (var i = listElements.Count - 1; i >= 0; i--)
        {
            var element = listElements[i];
            Return(element);
            onElementPooled?.Invoke(element);
            Tell(element, includeInactive: true, static part => part.Pooled());
        }

        // Emptied only after the loop, so the callbacks still see the old elements in GetElements.
        listElements.Clear();
    }

    private static T ComponentOf<T>(SceneNode element)
        where T : class => element.Get<T>() ?? throw new InvalidOperationException($"The list element '{element.Name}' has no {typeof(T).Name}");

    private static void Tell(SceneNode element, bool includeInactive, Action<IListElement> call)
    {
        var parts = new List<IListElement>();
        element.CollectInChildren(parts, includeInactive);
        parts.ForEach(call);
    }

    private void Return(SceneNode element)
    {
        element.Active = false;
        pooledListElements.Insert(0, element);
        element.SiblingIndex = int.MaxValue;
    }
}
