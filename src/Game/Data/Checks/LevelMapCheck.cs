/*
 * Reads each level named in the difficulty configs and each raid piece from the constants, and
 * reports what would make it unplayable. Levels are checked for their actors, pieces for size and
 * a free rim, and both for free cells that are cut off. Faults go to Content.Report, so one bad
 * map does not keep the others from being checked.
 */
using System.Xml;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Drawn levels can be played from end to end, and the pieces of raids fit together.</summary>
internal sealed class LevelMapCheck : ICheck
{
    public void Run(Content content)
    {
        // Several rows may name the same map; Distinct keeps its faults from being reported once
        // per row.
        foreach (var mapId in content.All<LevelDifficultyConfig>().Select(row => row.Value.mapId ?? "").Where(id => id.Length > 0).Distinct())
        {
            if (Read(content, mapId) is { } level)
            {
                CheckLevel(content, mapId, level);
            }
        }

        foreach (var mapId in Constants.Level.LEVEL_LAYOUTS)
        {
            if (Read(content, mapId) is { } piece)
            {
                CheckPiece(content, mapId, piece);
            }
        }
    }

    private static DrawnLevel? Read(Content content, string mapId)
    {
        // Malformed XML and broken map data become a report, and null tells Run to skip the map.
        // Other exceptions pass through to the caller.
        try
        {
            return DrawnLevel.Read(content.Assets, mapId);
        }
        catch (Exception fault) when (fault is InvalidDataException or XmlException)
        {
            content.Report($"Levels/{mapId}: {fault.Message}");
            return null;
        }
    }

    private static void CheckLevel(Content content, string mapId, DrawnLevel level)
    {
        if (level.Actors.Count(actor => actor.Id == "player") != 1)
        {
            content.Report($"Levels/{mapId}: There must be one player.");
        }

        foreach (var actor in level.Actors)
        {
            // IsFree is also false outside the level, so an actor placed beyond the edge is
            // reported here.
            if (!level.IsFree(actor.Cell))
            {
                content.Report($"Levels/{mapId}: '{actor.Id}' does not stand on a free cell.");
            }

            if (actor.Id == "player")
            {
                continue;
            }

            if (!content.Has<EnemyConfig>(actor.Id))
            {
                content.Report($"Levels/{mapId}: There is no guard '{actor.Id}'.");
            }

            // The remainder catches full turns too: 0, 360 and -360 are reported, 90 is not.
            if (actor.Turn % 360 == 0)
            {
                content.Report(
                    $"Levels/{mapId}: '{actor.Id}' at column {actor.Cell.X + 1}, row {actor.Cell.Y + 1} from the top must not start facing right.");
            }
        }

        CheckConnected(content, mapId, level);
    }

    private static void CheckPiece(Content content, string mapId, DrawnLevel piece)
    {
        // The minimum size comes from the first General row; without one, only the size check is
        // left out.
        if (content.All<GeneralVariablesConfig>().FirstOrDefault().Value is { data: var general }
            && (piece.Size.X < general.levelLayoutGridSizeX || piece.Size.Y < general.levelLayoutGridSizeY))
        {
            content.Report(
                $"Levels/{mapId}: It must be at least {general.levelLayoutGridSizeX} x {general.levelLayoutGridSizeY} cells, as General says.");
        }

        foreach (var cell in Cells(piece))
        {
            // In a piece of 5 x 4 cells the rim is columns 0 and 4 and rows 0 and 3. Each blocked
            // rim cell gives a report of its own.
            var isRim = cell.X == 0 || cell.Y == 0 || cell.X == piece.Size.X - 1 || cell.Y == piece.Size.Y - 1;
            if (isRim && !piece.IsFree(cell))
            {
                content.Report($"Levels/{mapId}: The outer ring must be free, so that all pieces fit together.");
            }
        }

        CheckConnected(content, mapId, piece);
    }

    private static void CheckConnected(Content content, string mapId, DrawnLevel level)
    {
        Vector2Int[] free = [.. Cells(level).Where(level.IsFree)];
        var reached = new HashSet<Vector2Int>();
        // The search starts at the first free cell, the leftmost of the topmost row that has one.
        // With no free cell the stack stays empty and nothing is reported.
        var open = new Stack<Vector2Int>(free.Take(1));
        while (open.TryPop(out var cell))
        {
            // Neighbours are pushed unchecked, so cells outside the level or blocked are sorted
            // out here. IsFree comes before Add so that the set holds only free cells and its size
            // can be compared with theirs; a cell seen before is not spread again, which ends the
            // loop.
            if (!level.IsFree(cell) || !reached.Add(cell))
            {
                continue;
            }

            foreach (var step in CampMapCheck.Steps)
            {
                open.Push(cell + step);
            }
        }

        // The number depends on where the search began: if it starts in a pocket of 10 out of 40
        // free cells, it reports the other 30.
        if (reached.Count < free.Length)
        {
            content.Report($"Levels/{mapId}: {free.Length - reached.Count} free cells cannot be reached from the others.");
        }
    }

    private static IEnumerable<Vector2Int> Cells(DrawnLevel level) =>
        from y in Enumerable.Range(0, level.Size.Y) from x in Enumerable.Range(0, level.Size.X) select new Vector2Int(x, y);
}
