namespace Quorvel.Shadeforge;

/// <summary>What a damaged save has cost.</summary>
/// <param name="GoesOnFrom">When the state was saved that the game goes on from (UTC); null when it goes on from what could still be read.</param>
public sealed record SaveDamage(DateTime? GoesOnFrom);
