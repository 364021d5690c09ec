namespace Quorvel.Ecs.Generator;

/// <summary>One index of a context: a written component, or the listener list of one of its events.</summary>
internal sealed record Slot(int Index, string Name, string ClassName, ComponentModel Component, MembershipModel Membership, EventModel? Event)
{
    public bool IsList => Event is not null;

    /// <summary>The context's name tells apart the events that a shared component has in each of its contexts.</summary>
    public string EventName => Name.Substring(0, Name.Length - "Listener".Length);

    public string Interface => "I" + Name;

    public string Callback => "On" + (Event!.IsAny ? "Any" : "") + Component.Name + (Event.IsRemoval ? "Removed" : "");

    public static IEnumerable<Slot> Of(string context, IEnumerable<ComponentModel> components)
    {
        foreach (var component in components)
        {
            foreach (var membership in component.Memberships)
            {
                if (membership.Context != context)
                {
                    continue;
                }

                yield return new Slot(membership.Index, component.Name, component.ClassName, component, membership, null);
                foreach (var change in membership.Events)
                {
                    var prefix = change.IsAny ? "Any" : component.IsShared ? context : "";
                    var name = prefix + component.Name + (change.IsRemoval ? "Removed" : "") + "Listener";
                    yield return new Slot(change.Index, name, "global::" + name + "Component", component, membership, change);
                }
            }
        }
    }
}

/// <summary>A context with its slots in index order. Compared by content, so that only changed contexts are written.</summary>
internal sealed record ContextModel(string Name, EquatableArray<Slot> Slots)
{
    public string Entity => Name + "Entity";

    public IEnumerable<Slot> Written => Slots.Where(slot => !slot.IsList);

    public IEnumerable<Slot> Lists => Slots.Where(slot => slot.IsList);

    public static IEnumerable<ContextModel> All(IEnumerable<ComponentModel> components)
    {
        var list = components.ToList();
        return list.SelectMany(component => component.Memberships.Select(membership => membership.Context))
            .Distinct()
            .OrderBy(name => name, StringComparer.Ordinal)
            .Select(name => new ContextModel(name, new(Slot.Of(name, list).OrderBy(slot => slot.Index))));
    }
}
