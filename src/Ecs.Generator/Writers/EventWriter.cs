/*
 * Writes, for each listener slot, an interface, a list component and a system that calls the
 * listeners, then one feature that adds the systems. A system watches the index of the written
 * component and finds its listeners at the index of the list slot. The order of the Add calls in
 * the feature comes from InOrder and not from the slot indices, so renumbering a list does not
 * change it.
 */
namespace Quorvel.Ecs.Generator;

/// <summary>For each event of a context its listener interface, listener list and system, and the feature that runs them.</summary>
internal static class EventWriter
{
    public static Code Write(ContextModel context)
    {
        var code = new Code();
        foreach (var slot in context.Lists)
        {
            WriteEvent(code, context, slot);
        }

        code.Open($"public sealed class {context.Name}EventSystems : Feature").Open($"public {context.Name}EventSystems(Contexts contexts)");
        foreach (var slot in InOrder(context))
        {
            code.Line($"Add(new {slot.EventName}EventSystem(contexts));");
        }

        return code.Close().Close();
    }

    /// <summary>
    /// False sorts before true, so components marked FiresLast end up behind the others. Names then
    /// decide, ignoring case, and events of one component keep their order in the membership, found
    /// by record equality.
    /// </summary>
    private static IEnumerable<Slot> InOrder(ContextModel context) => context.Lists
        .OrderBy(slot => slot.Membership.FiresLast)
        .ThenBy(slot => slot.Component.Name, StringComparer.OrdinalIgnoreCase)
        .ThenBy(slot => slot.Membership.Events.ToList().IndexOf(slot.Event!));

    private static void WriteEvent(Code code, ContextModel context, Slot slot)
    {
        var change = slot.Event!;
        // A removal passes only the entity, since the component is no longer there to read values
        // from.
        var fields = change.IsRemoval ? [] : slot.Component.Fields.ToList();
        var parameters = string.Concat(fields.Select(field => $", {field.Type} {Text.Lower(field.Name)}"));
        var values = string.Concat(fields.Select((_, i) => ", value" + i));

        code.Line($"public interface {slot.Interface} {{ void {slot.Callback}({context.Entity} entity{parameters}); }}");
        code.Line($"public sealed class {slot.Name}Component : ListenerComponent<{slot.Interface}>;");
        code.Line($"public sealed class {slot.EventName}EventSystem(Contexts contexts)");
        // The first index is the component being watched, the second the list of those to tell.
        code.Line($"    : EventSystem<{context.Entity}, {slot.Interface}>(contexts.{Text.Lower(context.Name)}, {slot.Membership.Index}, {slot.Index}, isRemoval: {Word(change.IsRemoval)}, isAny: {Word(change.IsAny)})");
        // The class header takes two lines, so its brace is written by hand; the second Close at
        // the end answers it.
        code.Line("{").Open($"protected override void Notify({context.Entity} entity)");
        if (fields.Count > 0)
        {
            code.Line($"var component = entity.{slot.Component.Getter};");
        }

        // Values are read into locals before the loop, so all listeners get the same ones even if
        // an earlier listener replaces the component.
        for (var i = 0; i < fields.Count; i++)
        {
            code.Line($"var value{i} = component.{fields[i].Name};");
        }

        code.Line($"while (Next(out var listener)) listener.{slot.Callback}(entity{values});").Close().Close();
    }

    private static string Word(bool value) => value ? "true" : "false";
}
