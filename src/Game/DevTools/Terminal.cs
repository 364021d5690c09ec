namespace Quorvel.Shadeforge;

/// <summary>The developer console.</summary>
public static class Terminal
{
    /// <summary>What the console shows. Any module may write to it, also when there is no console.</summary>
    public static TerminalLogger Logger { get; } = new();
}
