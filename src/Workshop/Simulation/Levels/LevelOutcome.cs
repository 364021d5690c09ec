namespace Quorvel.Shadeforge;

/// <summary>How one game went.</summary>
/// <param name="Seconds">Of play, without the beginning.</param>
/// <param name="Hits">What the drone has lost of shield and hull.</param>
/// <param name="LostBy">Null for a win.</param>
internal sealed record LevelOutcome(float Seconds, float Hits, string? LostBy)
{
    public const string Shots = "shots";
    public const string Boredom = "no end";
}
