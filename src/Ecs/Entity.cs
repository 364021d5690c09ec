using System.Text;

namespace Quorvel.Ecs;

/// <summary>
/// A thing of the game: a number and the components it holds. Components are known by their index in the context; the
/// generated accessors of each entity class give them names. Once destroyed, an entity stays empty and is never reused.
/// </summary>
public abstract class Entity
{
    private IComponent?[] components = [];
    private ComponentMask held;

    /// <summary>Where the entity lives, or lived.</summary>
    public Context Context { get; private set; } = null!;

    /// <summary>Counts up from 0 in each Context.</summary>
    public int creationIndex { get; private set; }

    /// <summary>False from the moment the entity is destroyed.</summary>
    public bool isEnabled { get; private set; }

    /// <summary>The indices of the held components, ascending.</summary>
    public ComponentMask ComponentIndices => held;

    public bool HasComponent(int index) => components[index] is not null;

    public IComponent GetComponent(int index) => components[index] ?? throw Missing(index, "get");

    public void AddComponent(int index, IComponent component)
    {
        RequireEnabled(index, "add");
        if (components[index] is not null)
        {
            throw new EcsException(
                $"Cannot add {Context.ComponentNames[index]} to {this}: it holds one already!",
                "Ask with the has-accessor first, or replace the component.");
        }

        Context.Check(this, index, component);
        var before = held;
        components[index] = component;
        held = held.With(index);
        Context.Added(this, index, component, before, held);
    }

    /// <summary>
    /// Adds one with the values of the component. What comes from data or a save is added so: added itself, it would become
    /// one more spare each time.
    /// </summary>
    public void AddCopy(int index, IComponent component)
    {
        var copy = CreateComponent(index);
        Context.CopyFields(index, component, copy);
        AddComponent(index, copy);
    }

    /// <summary>Puts the component in place of the held one, or adds it. Always counts as a change.</summary>
    public void ReplaceComponent(int index, IComponent component)
    {
        RequireEnabled(index, "replace");
        if (components[index] is not { } old)
        {
            AddComponent(index, component);
            return;
        }

        Context.Check(this, index, component);
        components[index] = component;
        Context.Replaced(this, index, old, component, held);
        if (old != component)
        {
            Context.KeepSpare(index, old);
        }
    }

    public void RemoveComponent(int index)
    {
        RequireEnabled(index, "remove");
        if (components[index] is null)
        {
            throw Missing(index, "remove");
        }

        TakeOff(index);
    }

    /// <summary>A component to fill and add: one that was taken off earlier, with its old values, or a new one.</summary>
    public IComponent CreateComponent(int index) => Context.TakeSpare(index) ?? Context.CreateComponent(index);

    /// <summary>Takes the components off one by one in ascending order, each heard as a removal, and leaves the Context.</summary>
    public void Destroy()
    {
        if (!isEnabled)
        {
            throw new EcsException(
                $"Cannot destroy {this}: it is destroyed already!", "Ask isEnabled before you destroy an entity that others may destroy too.");
        }

        isEnabled = false;
        foreach (var index in held)
        {
            TakeOff(index);
        }

        var slots = components;
        components = Context.NoComponents;
        Context.Destroyed(this, slots);
    }

    /// <summary>Lets the object hear of this entity's changes; its listener interfaces say of which.</summary>
    public virtual void AddListeners(object listener)
    {
    }

    public virtual void RemoveListeners(object listener)
    {
    }

    public sealed override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public sealed override int GetHashCode() => creationIndex;

    public override string ToString()
    {
        var state = new StringBuilder();
        foreach (var index in held)
        {
            state.Append(state.Length > 0 ? ", " : "").Append(Context.ComponentNames[index]);
        }

        return $"{GetType().Name} {creationIndex} ({(isEnabled ? state : "destroyed")})";
    }

    internal void Enable(Context owner, int index, IComponent?[] slots)
    {
        Context = owner;
        creationIndex = index;
        components = slots;
        isEnabled = true;
    }

    protected IComponent? TakeSpare(int index) => Context.TakeSpare(index);

    /// <summary>Raises or lowers a flag; all entities share one instance of it.</summary>
    protected void SetFlag(int index, bool value, IComponent shared)
    {
        if (value == HasComponent(index))
        {
            return;
        }

        if (value)
        {
            AddComponent(index, Context.TakeSpare(index) ?? shared);
        }
        else
        {
            RemoveComponent(index);
        }
    }

    protected void AddListener<TListener>(int index, TListener listener)
    {
        var list = HasComponent(index) ? ((ListenerComponent<TListener>)GetComponent(index)).value : [];
        list.Add(listener);
        ReplaceComponent(index, Listeners(index, list));
    }

    protected void RemoveListener<TListener>(int index, TListener listener, bool removeComponentWhenEmpty)
    {
        var list = ((ListenerComponent<TListener>)GetComponent(index)).value;
        list.Remove(listener);
        if (removeComponentWhenEmpty && list.Count == 0)
        {
            RemoveComponent(index);
        }
        else
        {
            ReplaceComponent(index, Listeners(index, list));
        }
    }

    protected IComponent Listeners<TListener>(int index, List<TListener> list)
    {
        var component = (ListenerComponent<TListener>)CreateComponent(index);
        component.value = list;
        return component;
    }

    private void TakeOff(int index)
    {
        var component = components[index]!;
        var before = held;
        components[index] = null;
        held = held.Without(index);
        Context.Removed(this, index, component, before, held);
        Context.KeepSpare(index, component);
    }

    private void RequireEnabled(int index, string verb)
    {
        if (!isEnabled)
        {
            throw new EcsException(
                $"Cannot {verb} {Context.ComponentNames[index]}: {this}!",
                "A destroyed entity takes no changes; ask isEnabled before you change an entity kept from earlier.");
        }
    }

    private EcsException Missing(int index, string verb) => new(
        $"Cannot {verb} {Context.ComponentNames[index]}: {this} does not hold it!",
        "Ask with the has-accessor first.");
}
