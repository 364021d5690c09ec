/*
 * Writes the entity class of one context, with accessors chosen by the kind of slot: flags become
 * a bool property, components with fields get add, replace and remove methods, and listener lists
 * also take single listeners. The accessors only translate names into slot indices and call the
 * Entity base class. Parameters and Arguments are also used by ContextWriter and SharedWriter, so
 * that signatures agree across the written classes. Components in several contexts add an
 * interface to the class, which these accessors fulfil.
 */
namespace Quorvel.Ecs.Generator;

/// <summary>The accessors of an entity class.</summary>
internal static class EntityWriter
{
    public static Code Write(ContextModel context)
    {
        // Each name brings its own leading comma, so the joined text can follow the base class
        // directly and is empty when nothing is shared.
        var interfaces = context.Written.Where(slot => slot.Component.IsShared)
            .OrderBy(slot => slot.Name, StringComparer.Ordinal)
            .Select(slot => $", I{slot.Name}Entity");
        var code = new Code();
        code.Open($"public sealed partial class {context.Entity} : Entity{string.Concat(interfaces)}");
        foreach (var slot in context.Slots)
        {
            if (slot.IsList)
            {
                WriteList(code, slot);
            }
            else if (slot.Component.IsFlag)
            {
                WriteFlag(code, slot);
            }
            else
            {
                WriteData(code, slot);
            }
        }

        // Without listener lists the overrides are left out and the base class's methods apply.
        if (context.Lists.Any())
        {
            WriteListeners(code, context);
        }

        return code.Close();
    }

    /// <summary>
    /// A field "speed" of type float becomes "float newSpeed". Order and names must match
    /// Arguments, since written methods pass their parameters on by these names.
    /// </summary>
    public static string Parameters(ComponentModel component) =>
        string.Join(", ", component.Fields.Select(field => $"{field.Type} new{Text.Raise(field.Name)}"));

    public static string Arguments(ComponentModel component) =>
        string.Join(", ", component.Fields.Select(field => "new" + Text.Raise(field.Name)));

    /// <summary>
    /// A flag has no fields, so nothing differs between entities and one static instance serves
    /// them all.
    /// </summary>
    private static void WriteFlag(Code code, Slot slot)
    {
        var shared = slot.Component.Getter + "Component";
        code.Line($"private static readonly {slot.ClassName} {shared} = new();");
        code.Line($"public bool is{slot.Name} {{ get => HasComponent({slot.Index}); set => SetFlag({slot.Index}, value, {shared}); }}");
    }

    private static void WriteData(Code code, Slot slot)
    {
        var (index, name) = (slot.Index, slot.Name);
        var parameters = Parameters(slot.Component);
        var arguments = Arguments(slot.Component);
        WriteGetter(code, slot, slot.Component.Getter);
        code.Line($"public void Add{name}({parameters}) => AddComponent({index}, Fill{name}({arguments}));");
        code.Line($"public void Replace{name}({parameters}) => ReplaceComponent({index}, Fill{name}({arguments}));");
        code.Line($"public void Remove{name}() => RemoveComponent({index});");
        // Add and Replace both get their component from this helper, which prefers a spare of the
        // same index to a new object.
        code.Open($"private {slot.ClassName} Fill{name}({parameters})");
        code.Line($"var component = ({slot.ClassName}?)TakeSpare({index}) ?? new();");
        // Each field is assigned, because a spare may still hold values from its earlier use.
        foreach (var field in slot.Component.Fields)
        {
            code.Line($"component.{field.Name} = new{Text.Raise(field.Name)};");
        }

        code.Line("return component;").Close();
    }

    /// <summary>
    /// Writes two overloads of Add and Remove: one for the whole list component, one for a single
    /// listener in it. Removing the last listener also removes the component unless the caller
    /// passes false.
    /// </summary>
    private static void WriteList(Code code, Slot slot)
    {
        var (index, name) = (slot.Index, slot.Name);
        var list = $"global::System.Collections.Generic.List<{slot.Interface}>";
        WriteGetter(code, slot, Text.Lower(name));
        code.Line($"public void Add{name}({list} newValue) => AddComponent({index}, Listeners({index}, newValue));");
        code.Line($"public void Replace{name}({list} newValue) => ReplaceComponent({index}, Listeners({index}, newValue));");
        code.Line($"public void Remove{name}() => RemoveComponent({index});");
        code.Line($"public void Add{name}({slot.Interface} value) => AddListener({index}, value);");
        code.Line($"public void Remove{name}({slot.Interface} value, bool removeComponentWhenEmpty = true) => RemoveListener({index}, value, removeComponentWhenEmpty);");
    }

    /// <summary>One call for an object that hears of several changes: its interfaces say of which.</summary>
    private static void WriteListeners(Code code, ContextModel context)
    {
        code.Open("public override void AddListeners(object listener)");
        foreach (var slot in context.Lists)
        {
            // Separate if statements, not a chain, so an object with several listener interfaces
            // is added to each matching list. Pattern variables of an if reach into the enclosing
            // block, so the index keeps their names apart.
            code.Line($"if (listener is {slot.Interface} to{slot.Index}) Add{slot.Name}(to{slot.Index});");
        }

        code.Close().Open("public override void RemoveListeners(object listener)");
        foreach (var slot in context.Lists)
        {
            // The has check skips lists this entity does not hold, so an object may be removed
            // even if it was added to only some of them.
            code.Line($"if (listener is {slot.Interface} from{slot.Index} && has{slot.Name}) Remove{slot.Name}(from{slot.Index});");
        }

        code.Close();
    }

    /// <summary>
    /// The getter's name is passed in because a list slot goes by its own name, not by that of the
    /// component it listens to.
    /// </summary>
    private static void WriteGetter(Code code, Slot slot, string getter)
    {
        code.Line($"public {slot.ClassName} {getter} => ({slot.ClassName})GetComponent({slot.Index});");
        code.Line($"public bool has{slot.Name} => HasComponent({slot.Index});");
    }
}
