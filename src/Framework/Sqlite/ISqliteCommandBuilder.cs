namespace Quorvel.Framework.Sqlite;

/// <summary>Anything that yields SQL text to run.</summary>
public interface ISqliteCommandBuilder
{
    /// <summary>The whole command, its values written out.</summary>
    string GetCommandText();

    /// <summary>The command as it is run: its values are only named in the text.</summary>
    (string Text, IReadOnlyList<SqliteField> Parameters) GetCommand() => (GetCommandText(), []);
}
