using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Shadeforge;

/// <summary>The board of the level.</summary>
public static class LevelBoard
{
    /// <summary>The layer of the ground.</summary>
    public const int Floor = 0;

    /// <summary>The layer of what nobody walks through.</summary>
    public const int Obstacles = 1;

    /// <summary>For code that makes sense in a level only: reports when there is no board.</summary>
    /// <param name="grid">The board.</param>
    /// <param name="asker">Who needs it, for the report.</param>
    public static bool TryGet([NotNullWhen(true)] out EntityGrid? grid, string? asker = null)
    {
        grid = Contexts.sharedInstance.game.levelGridEntity?.grid.grid;
        if (grid is null)
        {
            ErrorReporting.RecordException("Missing entity", "Level grid entity is missing!" + (asker is null ? "" : $" ({asker})"));
        }

        return grid is not null;
    }
}
