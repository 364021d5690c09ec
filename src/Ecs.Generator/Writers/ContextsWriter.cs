/*
 * Writes the Contexts class and the extension methods that look entities up by key. One list of
 * indexed components drives both: the constructor registers an index per entry, and the extension
 * method fetches it by the same name and casts it to the same type. A component in two contexts
 * therefore has one index in each, under one shared name.
 */
namespace Quorvel.Ecs.Generator;

/// <summary>The root of all contexts, their entity indices and the lookups by key.</summary>
internal static class ContextsWriter
{
    public static Code Write(EquatableArray<ContextModel> contexts)
    {
        // Takes at most one field per component, the first that is marked as an index; components
        // without one drop out.
        var indices = contexts
            .SelectMany(context => context.Written.Select(slot => (Context: context, Slot: slot, Field: slot.Component.Fields.FirstOrDefault(field => field.Index != IndexKind.None))))
            .Where(index => index.Field is not null)
            .OrderBy(index => index.Slot.Name, StringComparer.Ordinal)
            .ToList();

        var code = new Code();
        code.Open("public sealed partial class Contexts");
        // A component shared by contexts appears once for each, but its constant may be declared
        // only once.
        foreach (var name in indices.Select(index => index.Slot.Name).Distinct())
        {
            code.Line($"public const string {name} = \"{name}\";");
        }

        // Property initializers run before a constructor's body, so the contexts exist by the time
        // indices are added to them.
        code.Line("public Contexts() => InitializeEntityIndices();");
        foreach (var context in contexts)
        {
            code.Line($"public {context.Name}Context {Text.Lower(context.Name)} {{ get; }} = new();");
        }

        code.Line($"public Context[] allContexts => [{string.Join(", ", contexts.Select(context => Text.Lower(context.Name)))}];");
        code.Open("public void Reset()").Line("foreach (var context in allContexts) context.Reset();").Close();
        code.Open("private void InitializeEntityIndices()");
        foreach (var (context, slot, field) in indices)
        {
            code.Line($"{Text.Lower(context.Name)}.AddEntityIndex(new {Type(context, field!)}({slot.Name}, {slot.Index}, component => (({slot.ClassName})component).{field!.Name}));");
        }

        code.Close().Close().Open("public static partial class ContextsExtensions");
        foreach (var (context, slot, field) in indices)
        {
            // A unique index gives one entity or null through GetEntityWith, a shared one a set
            // through GetEntitiesWith.
            var isUnique = field!.Index == IndexKind.Unique;
            var result = isUnique ? context.Entity + "?" : $"EntitySet<{context.Entity}>";
            var word = isUnique ? "GetEntity" : "GetEntities";
            code.Line($"public static {result} {word}With{slot.Name}(this {context.Name}Context context, {field.Type} {field.Name}) => (({Type(context, field)})context.GetEntityIndex(Contexts.{slot.Name})).{word}({field.Name});");
        }

        return code.Close();
    }

    /// <summary>
    /// Used for both creating and casting an index, which keeps the two types in step.
    /// </summary>
    private static string Type(ContextModel context, FieldModel field) =>
        $"{(field.Index == IndexKind.Unique ? "Unique" : "Shared")}Index<{context.Entity}, {field.Type}>";
}
