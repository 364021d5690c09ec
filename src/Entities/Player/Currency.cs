using Quorvel.Ecs;

/// <summary>What the player owns of each currency, and how much of it there is room for; no limit means any amount.</summary>
[Player(6, AnyAdded = 0), Unique]
public sealed class CurrencyComponent : IComponent
{
    public Dictionary<string, double> dict;
    public Dictionary<string, double> limits;
}
