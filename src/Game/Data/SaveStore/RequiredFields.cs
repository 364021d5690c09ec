using System.Collections;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quorvel.Shadeforge;

/// <summary>
/// Sees to it that a value read from a save has all that the game takes for granted. A list that is missing came with
/// an update and starts empty; anything else that is missing or no number is damage.
/// </summary>
internal static class RequiredFields
{
    private static readonly NullabilityInfoContext nullability = new();
    private static readonly Dictionary<Type, FieldInfo[]> fields = [];

    /// <exception cref="JsonException">Something is missing that nothing can stand in for.</exception>
    public static void Complete(object value)
    {
        foreach (var field in FieldsOf(value.GetType()))
        {
            switch (field.GetValue(value))
            {
                case null when field.FieldType.IsAssignableTo(typeof(IEnumerable)) && field.FieldType.GetConstructor([]) != null:
                    field.SetValue(value, Activator.CreateInstance(field.FieldType));
                    break;
                case null when nullability.Create(field).ReadState == NullabilityState.NotNull:
                case float number when !float.IsFinite(number):
                case double large when !double.IsFinite(large):
                    throw new JsonException($"'{field.Name}' is missing");
                case IDictionary map:
                    RemoveNulls(map);
                    break;
                case IList { IsFixedSize: false } list:
                    RemoveNulls(list);
                    break;
                case ValueType part when FieldsOf(part.GetType()).Length > 0:
                    Complete(part);
                    field.SetValue(value, part);
                    break;
            }
        }
    }

    private static void RemoveNulls(IDictionary map)
    {
        foreach (var key in map.Keys.Cast<object>().Where(key => map[key] is null).ToList())
        {
            map.Remove(key);
        }
    }

    private static void RemoveNulls(IList list)
    {
        for (var i = list.Count - 1; i >= 0; i--)
        {
            if (list[i] is null)
            {
                list.RemoveAt(i);
            }
        }
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (!fields.TryGetValue(type, out var found))
        {
            found = type.IsPrimitive || type.IsEnum ? [] : Array.FindAll(
                type.GetFields(BindingFlags.Public | BindingFlags.Instance),
                static field => !field.IsDefined(typeof(JsonIgnoreAttribute)) && !field.IsInitOnly);
            fields.Add(type, found);
        }

        return found;
    }
}
