namespace Quorvel.Ecs;

/// <summary>What a context knows of its components: their names, classes and spare instances.</summary>
public abstract class Context
{
    private readonly Stack<IComponent>?[] spares;
    private protected readonly Stack<IComponent?[]> SpareSlots = [];

    private protected Context(string name, string[] componentNames, Type[] componentTypes)
    {
        Name = name;
        ComponentNames = componentNames;
        ComponentTypes = componentTypes;
        spares = new Stack<IComponent>?[TotalComponents];
        NoComponents = new IComponent?[TotalComponents];
    }

    public string Name { get; }

    /// <summary>By index; the names are the keys of saved and designed data.</summary>
    public string[] ComponentNames { get; }

    public Type[] ComponentTypes { get; }

    public int TotalComponents => ComponentNames.Length;

    /// <summary>What every destroyed entity holds.</summary>
    internal IComponent?[] NoComponents { get; }

    /// <summary>A new component of the class at the index, with its constructor's values.</summary>
    public abstract IComponent CreateComponent(int index);

    /// <summary>Copies the public fields from one component to another of the class at the index; collections are shared.</summary>
    public abstract void CopyFields(int index, IComponent source, IComponent target);

    /// <summary>Destroys every entity and counts from 0 again; groups and indices stay, empty.</summary>
    public abstract void Reset();

    internal IComponent? TakeSpare(int index) => spares[index] is { Count: > 0 } stack ? stack.Pop() : null;

    internal void KeepSpare(int index, IComponent component) => (spares[index] ??= new Stack<IComponent>()).Push(component);

    internal abstract void Check(Entity entity, int index, IComponent component);

    internal abstract void Added(Entity entity, int index, IComponent component, in ComponentMask before, in ComponentMask now);

    internal abstract void Removed(Entity entity, int index, IComponent component, in ComponentMask before, in ComponentMask now);

    internal abstract void Replaced(Entity entity, int index, IComponent old, IComponent component, in ComponentMask held);

    internal abstract void Destroyed(Entity entity, IComponent?[] slots);
}

/// <summary>
/// A world of entities of one class. It tells its groups and indices of every change, but only those that name the
/// changed component.
/// </summary>
public abstract class Context<TEntity> : Context
    where TEntity : Entity
{
    private readonly EntitySet<TEntity> entities = new();
    private readonly Dictionary<Matcher<TEntity>, Group<TEntity>> groups = [];
    private readonly Dictionary<string, EntityIndex<TEntity>> indices = [];
    private readonly Group<TEntity>[][] groupsNaming;
    private readonly EntityIndex<TEntity>?[] indexOver;
    private readonly Group<TEntity>?[] holders;
    private int nextCreationIndex;

    protected Context(string name, string[] componentNames, Type[] componentTypes)
        : base(name, componentNames, componentTypes)
    {
        groupsNaming = new Group<TEntity>[TotalComponents][];
        Array.Fill(groupsNaming, []);
        indexOver = new EntityIndex<TEntity>?[TotalComponents];
        holders = new Group<TEntity>?[TotalComponents];
    }

    /// <summary>All living entities in the order of their creation.</summary>
    public EntitySet<TEntity> Entities => entities;

    public TEntity CreateEntity()
    {
        var entity = NewEntity();
        entity.Enable(this, nextCreationIndex++, SpareSlots.TryPop(out var slots) ? slots : new IComponent?[TotalComponents]);
        entities.Join(entity);
        return entity;
    }

    /// <summary>The group of the matcher; equal matchers share one group.</summary>
    public Group<TEntity> GetGroup(Matcher<TEntity> matcher)
    {
        if (groups.TryGetValue(matcher, out var group))
        {
            return group;
        }

        group = new Group<TEntity>(matcher);
        foreach (var entity in entities)
        {
            group.Track(entity, default, entity.ComponentIndices);
        }

        groups.Add(matcher, group);
        foreach (var index in matcher.Named)
        {
            groupsNaming[index] = [.. groupsNaming[index], group];
        }

        return group;
    }

    /// <summary>The matcher of a single component.</summary>
    public Matcher<TEntity> MatcherOf(int index) => Matcher.Single<TEntity>(index, ComponentNames);

    public Collector<TEntity> CreateCollector(params ReadOnlySpan<Trigger<TEntity>> triggers)
    {
        var sources = new (Group<TEntity>, TriggerEvent)[triggers.Length];
        for (var i = 0; i < triggers.Length; i++)
        {
            sources[i] = (GetGroup(triggers[i].Matcher), triggers[i].Event);
        }

        return new Collector<TEntity>(sources);
    }

    public void AddEntityIndex(EntityIndex<TEntity> index)
    {
        foreach (var entity in entities)
        {
            if (entity.HasComponent(index.ComponentIndex))
            {
                index.Check(entity, entity.GetComponent(index.ComponentIndex));
                index.Add(entity, entity.GetComponent(index.ComponentIndex));
            }
        }

        indices.Add(index.Name, index);
        indexOver[index.ComponentIndex] = index;
    }

    public EntityIndex<TEntity> GetEntityIndex(string name) =>
        indices.TryGetValue(name, out var index)
            ? index
            : throw new EcsException($"{Name} has no entity index '{name}'!", "Mark the component's key field as an index.");

    public override void Reset()
    {
        foreach (var entity in entities)
        {
            if (entity.isEnabled)
            {
                entity.Destroy();
            }
        }

        nextCreationIndex = 0;
    }

    /// <summary>The one entity that holds the component, or null; several are an error.</summary>
    protected TEntity? HolderOf(int index) => (holders[index] ??= GetGroup(MatcherOf(index))).GetSingleEntity();

    protected TEntity RequireHolder(int index) => HolderOf(index) ?? throw new EcsException(
        $"{Name} has no entity with {ComponentNames[index]}!",
        "Ask the context with its has-accessor first.");

    /// <summary>The error for setting a unique component that an entity holds already.</summary>
    protected EcsException AlreadySet(string component, string getter, string className) => new(
        $"Could not set {component}!\n{Name} already has an entity with {className}!",
        $"You should check if the context already has a {getter}Entity before setting it or use context.Replace{component}().");

    protected abstract TEntity NewEntity();

    internal override void Check(Entity entity, int index, IComponent component) => indexOver[index]?.Check((TEntity)entity, component);

    internal override void Added(Entity entity, int index, IComponent component, in ComponentMask before, in ComponentMask now)
    {
        indexOver[index]?.Add((TEntity)entity, component);
        Tell((TEntity)entity, index, component, before, now);
    }

    internal override void Removed(Entity entity, int index, IComponent component, in ComponentMask before, in ComponentMask now)
    {
        indexOver[index]?.Remove((TEntity)entity, component);
        Tell((TEntity)entity, index, component, before, now);
    }

    internal override void Replaced(Entity entity, int index, IComponent old, IComponent component, in ComponentMask held)
    {
        if (indexOver[index] is { } entityIndex)
        {
            entityIndex.Remove((TEntity)entity, old);
            entityIndex.Add((TEntity)entity, component);
        }

        foreach (var group in groupsNaming[index])
        {
            group.SignalReplaced((TEntity)entity, index, old, component, held);
        }
    }

    internal override void Destroyed(Entity entity, IComponent?[] slots)
    {
        entities.Leave((TEntity)entity);
        SpareSlots.Push(slots);
    }

    // All groups are brought up to date before anyone hears of the change, so that a handler sees them agree.
    private void Tell(TEntity entity, int index, IComponent component, in ComponentMask before, in ComponentMask now)
    {
        var naming = groupsNaming[index];
        foreach (var group in naming)
        {
            group.Track(entity, before, now);
        }

        foreach (var group in naming)
        {
            group.Signal(entity, index, component, before, now);
        }
    }
}
