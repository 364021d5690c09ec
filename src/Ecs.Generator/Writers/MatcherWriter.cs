/*
 * Writes a static class with one matcher property per slot, listener lists included, plus the
 * AllOf and AnyOf combinations. The properties share a cache that is indexed by slot and sized by
 * the lookup's TotalComponents, so each index must lie below that count.
 */
namespace Quorvel.Ecs.Generator;

/// <summary>One ready matcher per component, made when first asked for, and the ways to combine them.</summary>
internal static class MatcherWriter
{
    public static Code Write(ContextModel context)
    {
        var matcher = $"Matcher<{context.Entity}>";
        var lookup = context.Name + "ComponentsLookup";
        var code = new Code();
        code.Open($"public static class {context.Name}Matcher");
        code.Line($"private static readonly {matcher}?[] cache = new {matcher}?[{lookup}.TotalComponents];");
        // The first request fills the cache entry and later ones return the same matcher.
        code.Line($"private static {matcher} Of(int index) => cache[index] ??= Matcher.Single<{context.Entity}>(index, {lookup}.componentNames);");
        // Both words get an overload for indices and one for matchers, so the runtime's Matcher
        // must offer methods of the same names.
        foreach (var word in new[] { "AllOf", "AnyOf" })
        {
            code.Line($"public static {matcher} {word}(params global::System.ReadOnlySpan<int> indices) => Matcher.{word}<{context.Entity}>(indices);");
            code.Line($"public static {matcher} {word}(params global::System.ReadOnlySpan<{matcher}> matchers) => Matcher.{word}(matchers);");
        }

        foreach (var slot in context.Slots)
        {
            code.Line($"public static {matcher} {slot.Name} => Of({slot.Index});");
        }

        return code.Close();
    }
}
