using System.Buffers;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Time;

namespace Quorvel.Engine.Scene;

/// <summary>An object of the scene: a place in the tree with a transform and components. Y points up; a larger depth is farther away.</summary>
public partial class SceneNode
{
    private readonly List<SceneNode> children = [];
    private readonly List<SceneComponent> components = [];
    private List<SceneComponent>? drawing;
    private List<Routine>? routines;
    private SceneNode? parent;
    private bool active = true;

    public SceneNode(string name) => Name = name;

    internal SceneNode(string name, Stage stage)
    {
        Name = name;
        Stage = stage;
        ActiveInHierarchy = true;
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>The collision layer of the node's shapes.</summary>
    public string Layer { get; set; } = "Default";

    /// <summary>Null while the node hangs below no stage.</summary>
    public Stage? Stage { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Active itself, as are all its ancestors up to the stage.</summary>
    public bool ActiveInHierarchy { get; private set; }

    public IReadOnlyList<SceneNode> Children => children;

    public IReadOnlyList<SceneComponent> Components => components;

    /// <summary>Those components that the renderer has to look at. Most nodes have none.</summary>
    internal List<SceneComponent>? Drawing => drawing;

    internal List<SceneNode> ChildList => children;

    public bool Active
    {
        get => active;
        set
        {
            if (active != value)
            {
                active = value;
                parent?.OnChildrenChanged();
                RefreshActive();
            }
        }
    }

    /// <summary>The new parent keeps the local placement and puts the node last.</summary>
    public SceneNode? Parent
    {
        get => parent;
        set => SetParent(value, keepWorldPlacement: false);
    }

    /// <summary>Place among the siblings; a later one is drawn over an earlier one in the interface.</summary>
    public int SiblingIndex
    {
        get => parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (parent is not null)
            {
                parent.children.Remove(this);
                parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
                parent.OnChildrenChanged();
            }
        }
    }

    public void SetParent(SceneNode? newParent, bool keepWorldPlacement)
    {
        if (newParent == parent)
        {
            return;
        }

        if (newParent is { IsDestroyed: true } || IsDestroyed)
        {
            throw new InvalidOperationException($"'{Name}' cannot move: it or its new parent is destroyed");
        }

        for (var above = newParent; above is not null; above = above.parent)
        {
            if (above == this)
            {
                throw new InvalidOperationException($"'{Name}' cannot hang below itself");
            }
        }

        var placement = keepWorldPlacement ? CapturePlacement() : default;
        var oldParent = parent;
        parent?.children.Remove(this);
        parent = newParent;
        newParent?.children.Add(this);
        MarkMoved();
        if (keepWorldPlacement)
        {
            RestorePlacement(placement);
        }

        oldParent?.OnChildrenChanged();
        newParent?.OnChildrenChanged();
        RefreshActive();
    }

    public T Add<T>()
        where T : SceneComponent, new() => Add(new T());

    public T Add<T>(T component)
        where T : SceneComponent
    {
        component.Attach(this);
        components.Add(component);
        if (component is IDrawable or IViewRoot or ClipShape)
        {
            (drawing ??= []).Add(component);
        }

        component.Refresh();
        return component;
    }

    public void Remove(SceneComponent component)
    {
        if (components.Remove(component))
        {
            drawing?.Remove(component);
            component.Destroy();
        }
    }

    /// <summary>At once, with everything below it.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        Active = false;
        IsDestroyed = true;
        foreach (var child in children.ToArray())
        {
            child.Destroy();
        }

        foreach (var component in components.ToArray())
        {
            component.Destroy();
        }

        parent?.children.Remove(this);
        parent?.OnChildrenChanged();
        parent = null;
    }

    public override string ToString() => parent is null ? Name : $"{parent}/{Name}";

    internal void Own(Routine routine)
    {
        routines ??= [];
        routines.RemoveAll(static owned => !owned.IsRunning);
        routines.Add(routine);
    }

    internal void StopRoutines()
    {
        if (routines is null)
        {
            return;
        }

        var stopped = routines;
        routines = null;
        foreach (var routine in stopped)
        {
            routine.Stop();
        }
    }

    /// <summary>A child came, went, changed places or was switched on or off.</summary>
    protected virtual void OnChildrenChanged()
    {
    }

    private void RefreshActive()
    {
        var isLive = active && parent is { ActiveInHierarchy: true };
        var stage = parent?.Stage;
        if (Stage is not null && parent is null && ReferenceEquals(Stage.Root, this))
        {
            isLive = active;
            stage = Stage;
        }

        if (isLive == ActiveInHierarchy && stage == Stage)
        {
            return;
        }

        // What goes dormant may still ask for its stage; it is forgotten at the end.
        Stage = stage ?? Stage;
        ActiveInHierarchy = isLive;
        if (!isLive)
        {
            StopRoutines();
        }

        // Callbacks may change the lists, so walk over a copy.
        var componentCount = components.Count;
        var componentCopy = ArrayPool<SceneComponent>.Shared.Rent(componentCount);
        components.CopyTo(componentCopy);
        for (var i = 0; i < componentCount; i++)
        {
            componentCopy[i].Refresh();
        }

        ArrayPool<SceneComponent>.Shared.Return(componentCopy, clearArray: true);

        var childCount = children.Count;
        var childCopy = ArrayPool<SceneNode>.Shared.Rent(childCount);
        children.CopyTo(childCopy);
        for (var i = 0; i < childCount; i++)
        {
            childCopy[i].RefreshActive();
        }

        ArrayPool<SceneNode>.Shared.Return(childCopy, clearArray: true);
        if (stage is null)
        {
            Stage = null;
        }
    }
}
