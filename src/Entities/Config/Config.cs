using Quorvel.Ecs;

/// <summary>Every entity of the game data by its id.</summary>
[Config(0), Unique]
public sealed class ConfigComponent : IComponent
{
    public Dictionary<string, ConfigEntity> entities;
}
