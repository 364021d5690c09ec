using Quorvel.Ecs;

/// <summary>The id in the game data that describes the entity.</summary>
[Game(205), Config(38), Quest(20)]
public sealed class IdComponent : IComponent
{
    [EntityIndex]
    public string value;
}
