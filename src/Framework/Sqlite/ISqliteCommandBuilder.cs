namespace Quorvel.Framework.Sqlite;

/// <summary>Anything that yields SQL text to run.</summary>
public interface ISqliteCommandBuilder
{
    string GetCommandText();
}
