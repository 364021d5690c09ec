/*
 * Writes an interface for each component that belongs to more than one context. The entity classes
 * name these interfaces in their headers, so each member here must match what EntityWriter writes
 * for the same component.
 */
namespace Quorvel.Ecs.Generator;

/// <summary>One interface per component that several contexts share, for code that takes any of their entities.</summary>
internal static class SharedWriter
{
    public static Code Write(EquatableArray<ContextModel> contexts)
    {
        var code = new Code();
        // A shared component turns up once per context; Distinct compares the records by content
        // and keeps one, as an interface may be declared only once.
        var shared = contexts.SelectMany(context => context.Written).Select(slot => slot.Component).Where(component => component.IsShared).Distinct();
        foreach (var component in shared.OrderBy(component => component.Name, StringComparer.Ordinal))
        {
            code.Open($"public interface I{component.Name}Entity");
            // A flag has just its bool property, so the members for data are skipped.
            if (component.IsFlag)
            {
                code.Line($"bool is{component.Name} {{ get; set; }}").Close();
                continue;
            }

            var parameters = EntityWriter.Parameters(component);
            code.Line($"{component.ClassName} {component.Getter} {{ get; }}");
            code.Line($"bool has{component.Name} {{ get; }}");
            code.Line($"void Add{component.Name}({parameters});");
            code.Line($"void Replace{component.Name}({parameters});");
            code.Line($"void Remove{component.Name}();").Close();
        }

        return code;
    }
}
