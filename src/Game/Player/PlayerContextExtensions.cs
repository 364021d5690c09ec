namespace Quorvel.Shadeforge;

public static class PlayerContextExtensions
{
    /// <summary>The person's progress, wherever the game is in play.</summary>
    /// <exception cref="InvalidOperationException">No save was loaded and no new game begun.</exception>
    public static PlayerEntity PlayerData(this PlayerContext context) =>
        context.playerDataEntity ?? throw new InvalidOperationException("There is no player yet.");
}
