namespace Quorvel.Ecs;

/// <summary>A rule of the entity model was broken: the message says which, the hint what to do about it.</summary>
public sealed class EcsException(string message, string hint) : Exception(message + "\n" + hint);
