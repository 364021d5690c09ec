using Quorvel.Ecs;

/// <summary>A component of the board, its objects and the levels.</summary>
public sealed class GameAttribute(int index) : ContextAttribute(index);

/// <summary>A component of the designed game data; its name and fields are the keys in the data files.</summary>
public sealed class ConfigAttribute(int index) : ContextAttribute(index);

/// <summary>A component of the player's progress, or a request to change it.</summary>
public sealed class PlayerAttribute(int index) : ContextAttribute(index);

/// <summary>A component of a quest.</summary>
public sealed class QuestAttribute(int index) : ContextAttribute(index);

/// <summary>A component of an action that runs once.</summary>
public sealed class ActionAttribute(int index) : ContextAttribute(index);

/// <summary>A component of a touch, or a lock on touches.</summary>
public sealed class InputAttribute(int index) : ContextAttribute(index);
