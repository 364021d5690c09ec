/*
 * Column types that SqliteField maps to and from SQLite's type names.
 */
namespace Quorvel.Framework.Sqlite;

public enum SqliteFieldType
{
    Undefined = 0,
    Int = 1,
    Float = 2,
    String = 3,
}
