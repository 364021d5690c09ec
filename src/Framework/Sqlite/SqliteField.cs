/*
 * Holds a column name, its type and an optional value, and translates between the type enum and
 * SQLite's type names. The constructors that take a type or a native name keep the value as given;
 * the copying one converts it to the field's type. Text and number conversions use the invariant
 * culture, so the device language has no effect.
 */
using System.Globalization;
using Quorvel.Engine;

namespace Quorvel.Framework.Sqlite;

/// <summary>
/// A column in a schema, a cell to write, a key to delete, or the column key of a query result.
/// Two fields with equal names are different keys.
/// </summary>
public class SqliteField
{
    public string name;
    public SqliteFieldType type;
    public object? value;

    public SqliteField(string name, SqliteFieldType type, object? value = null)
    {
        this.name = name;
        this.type = type;
        this.value = value;
    }

    public SqliteField(string name, string nativeType, object? value = null)
        : this(name, GetFieldTypeFromNativeType(nativeType), value)
    {
    }

    /// <summary>
    /// Normalises while copying: an Int field holding the long 5 or the text "5" gets the int 5. A
    /// value that cannot be converted throws here.
    /// </summary>
    public SqliteField(SqliteField other)
        : this(other.name, other.type, Convert(other.type, other.value))
    {
    }

    public string sqliteNativeType => GetNativeTypeFromFieldType(type);

    public string GetStringValue() => Text(value);
    /// <summary>
    /// Unboxes without converting, so the value must be exactly an int: a boxed long throws
    /// InvalidCastException, and null throws too. The float getter below is as strict.
    /// </summary>
    public int GetIntValue() => (int)value!;
    public float GetFloatValue() => (float)value!;

    public static string GetNativeTypeFromFieldType(SqliteFieldType type)
    {
        switch (type)
        {
            case SqliteFieldType.Int: return "INTEGER";
            case SqliteFieldType.Float: return "REAL";
            case SqliteFieldType.String: return "TEXT";
            default:
                EngineLog.Error("[SQLITE] Tried to get undefined SQLite field type=" + type);
                return "UNDEFINED";
        }
    }

    /// <summary>
    /// Matches the exact upper-case name. Anything else is logged and becomes Undefined, without an
    /// exception.
    /// </summary>
    public static SqliteFieldType GetFieldTypeFromNativeType(string nativeType)
    {
        switch (nativeType)
        {
            case "INTEGER": return SqliteFieldType.Int;
            case "REAL": return SqliteFieldType.Float;
            case "TEXT": return SqliteFieldType.String;
            default:
                EngineLog.Error("[SQLITE] Tried to get undefined SQLite field type=" + nativeType);
                return SqliteFieldType.Undefined;
        }
    }

    /// <summary>
    /// Null stays null for every type, and an Undefined field keeps its value unconverted. ToInt32
    /// throws on a number outside the int range.
    /// </summary>
    private static object? Convert(SqliteFieldType type, object? value) => value == null ? null : type switch
    {
        SqliteFieldType.Int => System.Convert.ToInt32(value, CultureInfo.InvariantCulture),
        SqliteFieldType.Float => System.Convert.ToSingle(value, CultureInfo.InvariantCulture),
        SqliteFieldType.String => Text(value),
        _ => value,
    };

    private static string Text(object? value) => System.Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}
