/*
 * Turns mistakes in component declarations into ECS001 errors, each placed at a class concerned.
 * The public Run first reports what ComponentReader noted for the single components, then forms
 * the contexts from all models and has the private Run check the indices and names in each. Both
 * are iterators, so the checks advance only as the caller enumerates the result.
 */
using Microsoft.CodeAnalysis;

namespace Quorvel.Ecs.Generator;

/// <summary>Finds what the attributes got wrong, and says what to do about it.</summary>
internal static class Checks
{
    private const int MostComponents = 256;

    private static readonly DiagnosticDescriptor Rule = new(
        "ECS001", "Component declaration", "{0}", "Entities", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public static IEnumerable<Diagnostic> Run(IReadOnlyCollection<SourcedComponent> components)
    {
        foreach (var component in components)
        {
            if (component.Mistake is not null)
            {
                yield return At(component, $"{component.Model.Name} {component.Mistake}");
            }
        }

        // Equal models would give ToDictionary the same key twice, which throws; they are grouped
        // first, and the first source stands for the group.
        var sources = components.GroupBy(component => component.Model).ToDictionary(group => group.Key, group => group.First());
        foreach (var context in ContextModel.All(components.Select(component => component.Model)))
        {
            foreach (var (slot, message) in Run(context))
            {
                yield return At(sources[slot.Component], message);
            }
        }
    }

    private static IEnumerable<(Slot Slot, string Message)> Run(ContextModel context)
    {
        var slots = context.Slots.ToList();
        var taken = new HashSet<int>(slots.Select(slot => slot.Index));
        // The range has one index more than there are slots, so at least one is free and First
        // finds it. Indices 0, 1, 1, 3 give 2.
        var free = Enumerable.Range(0, slots.Count + 1).First(index => !taken.Contains(index));
        for (var i = 0; i < slots.Count; i++)
        {
            var slot = slots[i];
            // Looking only at the slot before finds duplicates and gaps because it relies on
            // context.Slots being in order of index.
            var before = i > 0 ? slots[i - 1] : null;
            if (slot.Index < 0 || slot.Index >= MostComponents)
            {
                yield return (slot, $"{slot.Name} has the {context.Name} index {slot.Index}: give it one from 0 to {MostComponents - 1}");
            }
            else if (slot.Index == before?.Index)
            {
                yield return (slot, $"{before.Name} and {slot.Name} both have the {context.Name} index {slot.Index}: give one of them the free index {free}");
            }
            else if (slot.Index > (before?.Index ?? -1) + 1)
            {
                // After 0 and 1, a slot at 4 is reported with 3 as missing. The first slot is
                // compared with -1, so anything above 0 is a gap there.
                yield return (slot, $"No component has the {context.Name} index {slot.Index - 1}: indices run from 0 without gaps, so move {slot.Name} down or add what is missing");
            }
        }

        foreach (var group in slots.GroupBy(slot => slot.Name).Where(group => group.Count() > 1))
        {
            yield return (group.Last(), $"{context.Name} has two components named {group.Key}: names are the keys of saved data, so rename one of the classes");
        }
    }

    private static Diagnostic At(SourcedComponent component, string message) => Diagnostic.Create(Rule, component.Source.ToLocation(), message);
}
