namespace Quorvel.Ecs;

/// <summary>Marks a piece of data that an entity can hold. Its public fields are its data; without fields it is a flag.</summary>
public interface IComponent;
