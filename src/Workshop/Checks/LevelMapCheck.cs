/*
 * Reads the drawn maps and the pieces of raids and tests cells, guards and goals on them. Run
 * reads the maps named by LevelDifficultyConfig first and keeps them in the field maps; the search
 * for unused guards and CheckGoal depend on that, so they must come later. CheckLevel and
 * CheckPiece make their own tests and then share CheckConnected, which floods the free cells.
 * IsFree decides for all of them what a free cell is.
 */
using System.Numerics;
using System.Xml;
using Quorvel.Engine;
using Quorvel.Engine.Grid;

namespace Quorvel.Shadeforge;

/// <summary>Drawn levels can be played from end to end, the pieces of raids fit together, and no goal is out of reach.</summary>
internal sealed class LevelMapCheck : ICheck
{
    /// <summary>In cells: nobody stands so close to where the drone begins.</summary>
    private const float FairDistance = 3;

    // A little more than a guard sees.
    private const float Sight = 3.5f;
    /// <summary>
    /// Counted to either side of where the guard looks, so the whole view is 90 degrees wide.
    /// </summary>
    private const float HalfAngle = 45;

    /// <summary>
    /// Holds the level maps that could be read, by mapId. Pieces of raids do not go in here.
    /// </summary>
    private readonly Dictionary<string, LevelTileMapLoader.MapData> maps = [];

    public void Run(Content content)
    {
        // The maps are added again below, and Add would throw on an id left from an earlier run.
        maps.Clear();
        // Several levels may share a map. Distinct keeps it from being tested twice and Add from
        // throwing.
        foreach (var mapId in content.All<LevelDifficultyConfig>().Select(row => row.Value.mapId ?? "").Where(id => id.Length > 0).Distinct())
        {
            if (Read(content, mapId) is { } map)
            {
                maps.Add(mapId, map);
                CheckLevel(content, mapId, map);
            }
        }

        foreach (var mapId in Constants.Level.LEVEL_LAYOUTS)
        {
            if (Read(content, mapId) is { } piece)
            {
                CheckPiece(content, mapId, piece);
            }
        }

        // A guard counts as used when a level's settings or a drawn level map name it; one that
        // stands only on a raid piece does not.
        var known = content.All<LevelDifficultyConfig>().SelectMany(row => row.Value.Guards.Select(guard => guard.Id))
            .Concat(maps.Values.SelectMany(map => map.enemies.Select(guard => guard.id))).ToHashSet();
        foreach (var row in content.All<EnemyConfig>().Where(row => !known.Contains(row.Id)))
        {
            content.Report($"Enemies: {row.Id}: No level brings one: neither a map nor the guards of LevelDifficultyConfig name it.");
        }

        foreach (var zone in content.All<LevelsConfig>().Where(zone => zone.Value.levelIds is { Length: > 0 } && zone.Value.objectives is { Length: > 0 }))
        {
            // The two lists go round by themselves, so any goal may meet any level.
            for (var i = 0; i < zone.Value.levelIds.Length * zone.Value.objectives.Length; i++)
            {
                // Both indexes wrap, and the product of the lengths is enough steps to meet each
                // pair that this brings: 2 levels and 3 goals give 6 pairs, while 2 and 4 give 4
                // pairs, each met twice.
                CheckGoal(content, zone.Value.levelIds[i % zone.Value.levelIds.Length], zone.Value.objectives[i % zone.Value.objectives.Length]);
            }
        }
    }

    private static LevelTileMapLoader.MapData? Read(Content content, string mapId)
    {
        try
        {
            // A null result is turned into the exception caught below, so an empty file and a
            // broken one are reported the same way.
            return LevelTileMapLoader.Read(content.Assets, mapId) ?? throw new InvalidDataException("The file holds no map.");
        }
        catch (Exception fault) when (fault is InvalidDataException or XmlException)
        {
            content.Report($"Levels/{mapId}: {fault.Message}");
            return null;
        }
    }

    private static void CheckLevel(Content content, string mapId, LevelTileMapLoader.MapData map)
    {
        // The tests below measure from the player's cell, so without one they are left out. The
        // map stays in maps all the same and still counts for the goals.
        if (map.player is not { } player)
        {
            content.Report($"Levels/{mapId}: There must be a player.");
            return;
        }

        // Starts with the player's cell, so a guard on top of the player is reported like two
        // guards on one cell.
        var taken = new HashSet<Vector2Int> { player.gridPosition };
        if (!IsFree(map, player.gridPosition))
        {
            content.Report($"Levels/{mapId}: The player does not stand on a free cell.");
        }

        foreach (var guard in map.enemies)
        {
            foreach (var problem in FindProblems(content, map, guard, player.gridPosition))
            {
                content.Report($"Levels/{mapId}: '{guard.id}' in column {guard.gridPosition.X}, row {guard.gridPosition.Y} {problem}.");
            }

            if (!taken.Add(guard.gridPosition))
            {
                content.Report($"Levels/{mapId}: Two stand in column {guard.gridPosition.X}, row {guard.gridPosition.Y}.");
            }
        }

        CheckConnected(content, mapId, map);
    }

    private static IEnumerable<string> FindProblems(Content content, LevelTileMapLoader.MapData map, LevelTileMapLoader.EnemyData guard, Vector2Int start)
    {
        if (!IsFree(map, guard.gridPosition))
        {
            yield return "does not stand on a free cell";
        }

        if (!content.Has<EnemyConfig>(guard.id))
        {
            yield return "is no guard";
        }

        // Points from the guard to the start, which is the direction its view is compared with
        // below.
        var way = start - guard.gridPosition;
        var distance = new Vector2(way.X, way.Y).Length();
        // Measured in a straight line: 2 cells across and 2 up make about 2.83 and are too near,
        // while 3 straight cells pass.
        if (distance < FairDistance)
        {
            yield return "stands beside the start";
        }

        // The remainder brings the difference into -180 to 180, so the turn past 360 does no harm:
        // bearing 350 and rotation 10 differ by 340, which becomes -20 and then 20.
        var aside = MathF.Abs(MathF.IEEERemainder(new Vector2(way.X, way.Y).Bearing() - guard.rotation, 360));
        // Reaches a little past FairDistance: a guard 3 across and 1 up is about 3.16 away, far
        // enough to stand there but not to face the start.
        if (distance < Sight && aside < HalfAngle)
        {
            yield return "sees the drone at once";
        }
    }

    private static void CheckPiece(Content content, string mapId, LevelTileMapLoader.MapData piece)
    {
        // Takes the sizes from the first general row; a piece too small in one direction is
        // already reported.
        if (content.All<GeneralVariablesConfig>().FirstOrDefault().Value is { data: var general }
            && (piece.size.X < general.levelLayoutGridSizeX || piece.size.Y < general.levelLayoutGridSizeY))
        {
            content.Report($"Levels/{mapId}: It must be at least {general.levelLayoutGridSizeX} x {general.levelLayoutGridSizeY} cells, as General says.");
        }

        // In a piece 5 cells wide the ring takes columns 0 and 4, and the rows go likewise.
        if (Cells(piece).Any(cell => (cell.X == 0 || cell.Y == 0 || cell.X == piece.size.X - 1 || cell.Y == piece.size.Y - 1) && !IsFree(piece, cell)))
        {
            content.Report($"Levels/{mapId}: The outer ring must be free, so that all pieces fit together.");
        }

        CheckConnected(content, mapId, piece);
    }

    /// <summary>Guards, keys and the drone stand on free cells, so they all can reach each other when the cells hang together.</summary>
    private static void CheckConnected(Content content, string mapId, LevelTileMapLoader.MapData map)
    {
        Vector2Int[] free = [.. Cells(map).Where(cell => IsFree(map, cell))];
        var reached = new HashSet<Vector2Int>();
        // The flood starts at one free cell. With none the stack stays empty, both counts are 0
        // and nothing is reported.
        var open = new Stack<Vector2Int>(free.Take(1));
        while (open.TryPop(out var cell))
        {
            // Steps beyond the edge end here too, as IsFree tests the bounds. A cell may be pushed
            // several times, but Add lets it spread only once.
            if (!IsFree(map, cell) || !reached.Add(cell))
            {
                continue;
            }

            foreach (var step in CampMapCheck.Steps)
            {
                open.Push(cell + step);
            }
        }

        // With 20 free cells and 17 reached, 3 are reported: those cut off from the part that
        // holds the first free cell.
        if (reached.Count < free.Length)
        {
            content.Report($"Levels/{mapId}: {free.Length - reached.Count} free cells cannot be reached from the others.");
        }
    }

    private void CheckGoal(Content content, string levelId, string goalId)
    {
        // An unknown level or goal, or a goal without win quests, has nothing to compare.
        if (content.Find<LevelDifficultyConfig>(levelId) is not { } level || content.Find<LevelObjectiveConfig>(goalId)?.winQuests is not { } quests)
        {
            return;
        }

        // False for a level put together from pieces, and also for one whose map could not be
        // read.
        var isDrawn = maps.TryGetValue(level.mapId ?? "", out var map);
        // Counts the least number the settings can bring, so that the goal is within reach even
        // then.
        var guards = (isDrawn ? map.enemies.Count : 0) + level.Guards.Sum(guard => guard.Amount.Least);
        foreach (var id in quests)
        {
            var quest = content.Find<QuestConfig>(id);
            // A goal of 0 still asks for one guard. With 3 drawn guards and at least 1 more, a
            // goal of 5 is reported and 4 passes.
            if (quest?.questClassInfo.index == QuestComponentsLookup.KillTracker && guards < MathF.Max(quest.goal, 1))
            {
                content.Report($"Levels: {levelId}: '{goalId}' needs more guards than there are.");
            }

            // As many keys as free cells still pass; the cells of guards and player are counted as
            // free. Levels without a drawn map are not tested for this.
            if (quest?.deserializedQuestData is KeyTrackerComponent keys && isDrawn && keys.totalKey > Cells(map).Count(cell => IsFree(map, cell)))
            {
                content.Report($"Levels: {levelId}: '{goalId}' needs more free cells for its keys.");
            }
        }
    }

    /// <summary>
    /// The bounds must come first, because the grid would throw on a cell outside. A null or empty
    /// entry among the obstacles means free.
    /// </summary>
    private static bool IsFree(LevelTileMapLoader.MapData map, Vector2Int cell) =>
        GridHelper.IsInBounds(map.size, cell) && string.IsNullOrEmpty(map.grid[LevelBoard.Obstacles][cell.X, cell.Y]);

    private static IEnumerable<Vector2Int> Cells(LevelTileMapLoader.MapData map) =>
        from y in Enumerable.Range(0, map.size.Y) from x in Enumerable.Range(0, map.size.X) select new Vector2Int(x, y);
}
