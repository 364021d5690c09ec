using System.Text.Json.Serialization;
using Quorvel.Shadeforge;

// Declared here so that component fields can name them; the rest of each class is generated.

/// <summary>Something on the board or in a level, or a command about it.</summary>
[JsonConverter(typeof(LiveReferenceConverter))]
public partial class GameEntity;

/// <summary>All that the game data says under one id.</summary>
public partial class ConfigEntity;

/// <summary>The player's progress, or a request to change it.</summary>
public partial class PlayerEntity;

/// <summary>One quest.</summary>
public partial class QuestEntity;

/// <summary>One run of an action.</summary>
public partial class ActionEntity;

/// <summary>One event of a finger, or a lock on input.</summary>
public partial class InputEntity;
