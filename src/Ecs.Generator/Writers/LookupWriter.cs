/*
 * Writes the constants and the two arrays that tie slot indices to names and types; the context
 * class hands these arrays to its base.
 */
namespace Quorvel.Ecs.Generator;

/// <summary>The table of a context: the index, name and class of each component.</summary>
internal static class LookupWriter
{
    public static Code Write(ContextModel context)
    {
        var code = new Code();
        code.Open($"public static class {context.Name}ComponentsLookup");
        foreach (var slot in context.Slots)
        {
            code.Line($"public const int {slot.Name} = {slot.Index};");
        }

        code.Line($"public const int TotalComponents = {context.Slots.Count};");
        code.Line("public static readonly string[] componentNames =").Line("[");
        // The arrays follow slot order, so an entry sits at its own constant only while indices
        // run from 0 without gaps: slots 0, 1 and 2 make TotalComponents 3.
        foreach (var slot in context.Slots)
        {
            code.Line($"\"{slot.Name}\",");
        }

        code.Line("];").Line("public static readonly global::System.Type[] componentTypes =").Line("[");
        foreach (var slot in context.Slots)
        {
            code.Line($"typeof({slot.ClassName}),");
        }

        return code.Line("];").Close();
    }
}
