namespace Quorvel.Ecs;

/// <summary>
/// Makes a class a component of a context, at a fixed index. A class may belong to several contexts. Derive one
/// attribute per context, named after it: "GameAttribute" declares components of "GameContext".
/// </summary>
/// <remarks>
/// Each event is given the index of its listener list. The events of a component fire in the order in which they are
/// written, those of different components in the order of the components' names.
/// </remarks>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public abstract class ContextAttribute(int index) : Attribute
{
    public int Index { get; } = index;

    /// <summary>Tells the listeners on the entity that it was given the component or a new value of it.</summary>
    public int Added { get; init; }

    /// <summary>Tells the listeners on the entity that it lost the component.</summary>
    public int Removed { get; init; }

    /// <summary>Tells all listeners when any entity was given the component or a new value of it.</summary>
    public int AnyAdded { get; init; }

    /// <summary>Tells all listeners when any entity lost the component.</summary>
    public int AnyRemoved { get; init; }

    /// <summary>Fires the events after those of all other components.</summary>
    public bool FiresLast { get; init; }
}

/// <summary>At most one entity of the context holds the component, so the context has accessors for it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class UniqueAttribute : Attribute;

/// <summary>Entities can be looked up by this field; any number of them may share a value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EntityIndexAttribute : Attribute;

/// <summary>Entities can be looked up by this field; no two of them may have the same value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UniqueEntityIndexAttribute : Attribute;
