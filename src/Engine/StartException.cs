namespace Quorvel.Engine;

/// <summary>The program cannot start here. The message is one plain sentence for the player.</summary>
public sealed class StartException(string message, Exception? cause = null) : Exception(message, cause);
