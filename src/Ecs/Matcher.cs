/*
 * Holds a condition over component masks as three sets (all, any, none) and tests an entity's mask
 * against it. The static Matcher class starts a condition from indices or from matchers of a
 * single component, and the instance methods widen it by returning a new matcher. Context uses
 * matchers as dictionary keys, so equal conditions find the same group, and it files that group
 * under each index in Named. A group then compares the result of Matches before and after a change
 * to tell whether the entity entered or left.
 */
namespace Quorvel.Ecs;

/// <summary>
/// Says which entities belong together: those that hold all, any and none of given components. Matchers never change
/// and are equal when they ask for the same, so they can be built anew at each call without cost to the context.
/// </summary>
public sealed class Matcher<TEntity> : IEquatable<Matcher<TEntity>>
    where TEntity : Entity
{
    private readonly ComponentMask all;
    private readonly ComponentMask any;
    private readonly ComponentMask none;
    /// <summary>
    /// Needed because HasAny is false for an empty mask: without this flag a matcher with no
    /// any-part would match nothing.
    /// </summary>
    private readonly bool hasAny;
    private readonly int hash;
    /// <summary>
    /// Serves only ToString and takes no part in equality, so matchers built from indices equal
    /// those built from named ones.
    /// </summary>
    private readonly string[]? names;

    internal Matcher(ComponentMask all, ComponentMask any, ComponentMask none, string[]? names)
    {
        // Guarantees that the empty mask never matches. Context.GetGroup relies on this: it tracks
        // existing entities as if they had held nothing before, and one that matched even then
        // would show no change and not be joined.
        if (all.IsEmpty && any.IsEmpty)
        {
            throw new EcsException("A matcher must require at least one component!", "Give AllOf or AnyOf a component.");
        }

        this.all = all;
        this.any = any;
        this.none = none;
        this.names = names;
        hasAny = !any.IsEmpty;
        hash = HashCode.Combine(all, any, none);
    }

    /// <summary>Every component that has a say, whether required or excluded.</summary>
    public ComponentMask Named => all | any | none;

    /// <summary>The same, and at least one of these components.</summary>
    public Matcher<TEntity> AnyOf(params ReadOnlySpan<Matcher<TEntity>> matchers) =>
        new(all, any | Merge(matchers), none, names ?? NamesOf(matchers));

    /// <summary>The same, but without any of these components.</summary>
    public Matcher<TEntity> NoneOf(params ReadOnlySpan<Matcher<TEntity>> matchers) =>
        new(all, any, none | Merge(matchers), names ?? NamesOf(matchers));

    public Matcher<TEntity> AnyOf(params ReadOnlySpan<int> indices) => new(all, any | ComponentMask.Of(indices), none, names);

    public Matcher<TEntity> NoneOf(params ReadOnlySpan<int> indices) => new(all, any, none | ComponentMask.Of(indices), names);

    /// <summary>
    /// With all {1}, any {4, 5} and none {7}, a holder of 1 and 5 matches; 1 alone fails on any,
    /// and 1, 5 and 7 fails on none.
    /// </summary>
    public bool Matches(in ComponentMask held) => held.HasAll(all) && (!hasAny || held.HasAny(any)) && !held.HasAny(none);

    public Trigger<TEntity> Added() => new(this, TriggerEvent.Added);

    public Trigger<TEntity> Removed() => new(this, TriggerEvent.Removed);

    public Trigger<TEntity> AddedOrRemoved() => new(this, TriggerEvent.AddedOrRemoved);

    /// <summary>
    /// Comparing the stored hashes first rejects most unequal matchers without looking at the
    /// masks.
    /// </summary>
    public bool Equals(Matcher<TEntity>? other) =>
        ReferenceEquals(this, other)
        || (other is not null && hash == other.hash && all.Equals(other.all) && any.Equals(other.any) && none.Equals(other.none));

    public override bool Equals(object? obj) => Equals(obj as Matcher<TEntity>);

    public override int GetHashCode() => hash;

    public override string ToString()
    {
        var parts = new List<string>();
        Describe(parts, "AllOf", all);
        Describe(parts, "AnyOf", any);
        Describe(parts, "NoneOf", none);
        return string.Join(".", parts);
    }

    /// <summary>
    /// Unites the single components of the matchers. One that names several is refused, since a
    /// flat mask could not keep its own all, any and none apart.
    /// </summary>
    internal static ComponentMask Merge(ReadOnlySpan<Matcher<TEntity>> matchers)
    {
        var mask = default(ComponentMask);
        foreach (var matcher in matchers)
        {
            if (matcher.Named.Count != 1)
            {
                throw new EcsException(
                    $"Cannot combine {matcher}!",
                    "Only matchers of a single component can be combined; name its components one by one.");
            }

            mask |= matcher.Named;
        }

        return mask;
    }

    /// <summary>
    /// Takes the first name table found, or null when no matcher carries one.
    /// </summary>
    internal static string[]? NamesOf(ReadOnlySpan<Matcher<TEntity>> matchers)
    {
        foreach (var matcher in matchers)
        {
            if (matcher.names is not null)
            {
                return matcher.names;
            }
        }

        return null;
    }

    private void Describe(List<string> parts, string word, ComponentMask mask)
    {
        if (mask.IsEmpty)
        {
            return;
        }

        var list = new List<string>();
        foreach (var index in mask)
        {
            // Without a name table the bare index is printed, as in AllOf(3, 8).
            list.Add(names?[index] ?? index.ToString());
        }

        parts.Add($"{word}({string.Join(", ", list)})");
    }
}

/// <summary>Where matchers start; each context has its own class with one ready matcher per component.</summary>
public static class Matcher
{
    public static Matcher<TEntity> Single<TEntity>(int index, string[] names)
        where TEntity : Entity => new(ComponentMask.Of(index), default, default, names);

    /// <summary>
    /// An empty list throws in the constructor, as nothing would be required.
    /// </summary>
    public static Matcher<TEntity> AllOf<TEntity>(ReadOnlySpan<int> indices)
        where TEntity : Entity => new(ComponentMask.Of(indices), default, default, null);

    public static Matcher<TEntity> AllOf<TEntity>(ReadOnlySpan<Matcher<TEntity>> matchers)
        where TEntity : Entity => new(Matcher<TEntity>.Merge(matchers), default, default, Matcher<TEntity>.NamesOf(matchers));

    public static Matcher<TEntity> AnyOf<TEntity>(ReadOnlySpan<int> indices)
        where TEntity : Entity => new(default, ComponentMask.Of(indices), default, null);

    public static Matcher<TEntity> AnyOf<TEntity>(ReadOnlySpan<Matcher<TEntity>> matchers)
        where TEntity : Entity => new(default, Matcher<TEntity>.Merge(matchers), default, Matcher<TEntity>.NamesOf(matchers));
}
