using System.Runtime.CompilerServices;

namespace Quorvel.Framework.Logger;

/// <summary>The text of a detailed line, which is only put together when its category wants such lines.</summary>
[InterpolatedStringHandler]
public ref struct VerboseText
{
    private DefaultInterpolatedStringHandler text;

    public VerboseText(int literalLength, int formattedCount, LogWriter writer, out bool isWanted)
    {
        IsWanted = isWanted = writer.Category.IsEnabled(LogLevel.Verbose);
        text = isWanted ? new DefaultInterpolatedStringHandler(literalLength, formattedCount) : default;
    }

    internal bool IsWanted { get; }

    public void AppendLiteral(string value) => text.AppendLiteral(value);

    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

    internal string Take() => text.ToStringAndClear();
}
