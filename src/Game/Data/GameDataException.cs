namespace Quorvel.Shadeforge;

/// <summary>The game data cannot be used. The message names file, id and component.</summary>
public sealed class GameDataException(string message, Exception? innerException = null) : Exception(message, innerException);
