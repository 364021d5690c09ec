/*
 * Writes the class of one context, which works on components by index. Factories cover all slots,
 * listener lists included, while field copies cover only written components that have fields. Each
 * unique component then gets accessors on the context itself, which find the one entity holding it
 * and pass the work on to that entity's accessors from EntityWriter. The indices written here are
 * the same slot indices the lookup class publishes.
 */
namespace Quorvel.Ecs.Generator;

/// <summary>The context class: component factories and copies by index, and the accessors of unique components.</summary>
internal static class ContextWriter
{
    public static Code Write(ContextModel context)
    {
        var lookup = context.Name + "ComponentsLookup";
        var code = new Code();
        code.Open($"public sealed partial class {context.Name}Context() : Context<{context.Entity}>(\"{context.Name}\", {lookup}.componentNames, {lookup}.componentTypes)");
        code.Line($"protected override {context.Entity} NewEntity() => new();");

        code.Open("public override IComponent CreateComponent(int index) => index switch");
        foreach (var slot in context.Slots)
        {
            code.Line($"{slot.Index} => new {slot.ClassName}(),");
        }

        code.Line("_ => throw new global::System.ArgumentOutOfRangeException(nameof(index)),").Close("};");

        code.Open("public override void CopyFields(int index, IComponent source, IComponent target)").Open("switch (index)");
        // Flags have no fields to copy, and Written leaves out listener lists, so a copied
        // entity's listeners are not carried over here.
        foreach (var slot in context.Written.Where(slot => !slot.Component.IsFlag))
        {
            // The sections of a switch share one scope, so the locals carry the slot index: slot 3
            // uses from3 and to3, which cannot clash with those of slot 4.
            var copies = slot.Component.Fields.Select(field => $"to{slot.Index}.{field.Name} = from{slot.Index}.{field.Name};");
            code.Line($"case {slot.Index}: var from{slot.Index} = ({slot.ClassName})source; var to{slot.Index} = ({slot.ClassName})target; {string.Join(" ", copies)} break;");
        }

        code.Close().Close();
        foreach (var slot in context.Written.Where(slot => slot.Component.IsUnique))
        {
            WriteUnique(code, context, slot);
        }

        return code.Close();
    }

    /// <summary>
    /// Writes the accessors of a unique component. Its holder is an entity made for it, so removing
    /// the component through the context destroys that whole entity, with anything else on it.
    /// </summary>
    private static void WriteUnique(Code code, ContextModel context, Slot slot)
    {
        var name = slot.Name;
        var getter = slot.Component.Getter;
        var holder = getter + "Entity";
        code.Line($"public {context.Entity}? {holder} => HolderOf({slot.Index});");
        if (slot.Component.IsFlag)
        {
            code.Open($"public bool is{name}");
            code.Line($"get => {holder} is not null;");
            // Setting the value it already has does nothing, so a second true makes no second
            // entity, and the holder is known to exist when false destroys it.
            code.Open("set").Open($"if (value != is{name})");
            code.Line($"if (value) CreateEntity().is{name} = true; else {holder}!.Destroy();");
            code.Close().Close().Close();
            return;
        }

        var parameters = EntityWriter.Parameters(slot.Component);
        var arguments = EntityWriter.Arguments(slot.Component);
        var className = slot.ClassName.Replace("global::", "");
        code.Line($"public {slot.ClassName} {getter} => RequireHolder({slot.Index}).{getter};");
        code.Line($"public bool has{name} => {holder} is not null;");
        code.Open($"public {context.Entity} Set{name}({parameters})");
        // The check comes before CreateEntity, so a refused call leaves no empty entity behind.
        code.Line($"if (has{name}) throw AlreadySet(\"{name}\", \"{getter}\", \"{className}\");");
        code.Line($"var entity = CreateEntity();").Line($"entity.Add{name}({arguments});").Line("return entity;").Close();
        code.Open($"public void Replace{name}({parameters})");
        // Replace falls back to Set when there is no holder, so callers need not check first.
        code.Line($"if ({holder} is {{ }} entity) entity.Replace{name}({arguments}); else Set{name}({arguments});").Close();
        code.Line($"public void Remove{name}() => RequireHolder({slot.Index}).Destroy();");
    }
}
