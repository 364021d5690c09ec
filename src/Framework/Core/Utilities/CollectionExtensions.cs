using Quorvel.Engine;

namespace Quorvel.Framework.Core;

public static class DictionaryHelpers
{
    /// <summary>The stored value, or the fallback when it is absent or null.</summary>
    public static T Get<T>(this IReadOnlyDictionary<string, object> map, string key, T fallback) =>
        map.TryGetValue(key, out var value) && value is not null ? (T)value : fallback;
}

public static class ObjectArrayExtensions
{
    public static T ConvertTo<T>(this object? value) => value is null ? throw new NullReferenceException("Can't convert!") : (T)value;

    /// <summary>The elements that are a T, in their order.</summary>
    public static T[] As<T>(this object?[] values) => [.. values.OfType<T>()];
}

public static class ArrayExtensions
{
    /// <summary>Draws from the game's one source of chance, so that a seed repeats it.</summary>
    public static void Shuffle<T>(this T[] array)
    {
        for (var i = array.Length - 1; i > 0; i--)
        {
            var other = RandomSource.Shared.Int(0, i + 1);
            (array[i], array[other]) = (array[other], array[i]);
        }
    }
}

public static class AttributeExtensions
{
    /// <summary>Asks the class's first attribute of that kind, own or inherited; the default when it has none.</summary>
    public static TValue? GetAttributeValue<TAttribute, TValue>(this Type type, Func<TAttribute, TValue> selector)
        where TAttribute : Attribute =>
        type.GetCustomAttributes(typeof(TAttribute), inherit: true).FirstOrDefault() is TAttribute attribute ? selector(attribute) : default;
}
