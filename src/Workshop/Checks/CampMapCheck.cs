using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>The drawn camp fits its data, has room at the start, and all grey ground can be healed.</summary>
internal sealed class CampMapCheck : ICheck
{
    public static readonly Vector2Int[] Steps = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    private const int FreeCellsAtStart = 15;

    public void Run(Content content)
    {
        if (content.CampMap is not { } map)
        {
            return;
        }

        CheckIndices(content, map);
        var free = 0;
        foreach (var cell in Cells(map))
        {
            var tile = map.tiles[cell.X, cell.Y];
            var id = map.objects[cell.X, cell.Y];
            var isOpen = HasGround(map, cell) && tile.deadIndex == 0 && tile.fogIndex == 0;
            if (id != null)
            {
                CheckObject(content, map, cell, id, isOpen);
            }
            else if (isOpen)
            {
                free++;
            }
        }

        if (free < FreeCellsAtStart)
        {
            content.Report($"Camp map: Only {free} cells are free at the start; there should be {FreeCellsAtStart}.");
        }

        foreach (var cell in TutorialManager.LootCells)
        {
            if (!HasGround(map, cell) || map.objects[cell.X, cell.Y] != null || map.tiles[cell.X, cell.Y] is not { deadIndex: 0, fogIndex: 0 })
            {
                content.Report($"Camp map: {cell} must be free living ground at the start, for the first chest.");
            }
        }

        CheckHealable(content, map);
    }

    private static void CheckIndices(Content content, CampGameStateSystem.Map map)
    {
        var lands = Cells(map).Select(cell => map.tiles[cell.X, cell.Y].fogIndex).Where(index => index != 0).ToHashSet();
        var strengths = Cells(map).Select(cell => map.tiles[cell.X, cell.Y].deadIndex).Where(index => index != 0).ToHashSet();
        foreach (var land in lands.Except(content.Find<FogAreaConfig>("fog_area_config")?.index ?? []))
        {
            content.Report($"Camp map: Land {land} is missing in the fog_area_config.");
        }

        foreach (var land in (content.Find<FogAreaConfig>("fog_area_config")?.index ?? []).Except(lands))
        {
            content.Report($"Camp map: Land {land} of the fog_area_config is not on the map.");
        }

        foreach (var strength in strengths.Except(content.Find<DeadTileConfig>("dead_tile_config")?.index ?? []))
        {
            content.Report($"Camp map: Grey ground {strength} is missing in the dead_tile_config.");
        }
    }

    private static void CheckObject(Content content, CampGameStateSystem.Map map, Vector2Int cell, string id, bool isOpen)
    {
        var place = $"Camp map: {cell}: '{id}'";
        if (!HasGround(map, cell))
        {
            content.Report($"{place} has no ground.");
        }

        if (content.Find<GridObjectComponent>(id) is not { } body)
        {
            content.Report(
                content.Has<PrefabComponent>(id) ? $"{place} has no GridObject, so it cannot stand on a cell." : $"{place} does not exist.");
            return;
        }

        if (isOpen && content.Has<DiscoverableComponent>(id))
        {
            content.Report($"{place} would be announced at the very start. Put something without Discoverable here.");
        }

        if (body.size == Vector2Int.One)
        {
            return;
        }

        // Large things count and heal by their first cell only.
        for (var x = 0; x < body.size.X; x++)
        {
            for (var y = 0; y < body.size.Y; y++)
            {
                var covered = cell + new Vector2Int(x, y);
                if (!HasGround(map, covered) || map.tiles[covered.X, covered.Y].deadIndex != 0
                    || map.tiles[covered.X, covered.Y].fogIndex != map.tiles[cell.X, cell.Y].fogIndex)
                {
                    content.Report($"{place} covers {covered}, which is no living ground of the same land.");
                }
                else if (covered != cell && map.objects[covered.X, covered.Y] is { } other)
                {
                    content.Report($"{place} covers '{other}' at {covered}.");
                }
            }
        }
    }

    /// <summary>Healing spreads from living ground, land by land.</summary>
    private static void CheckHealable(Content content, CampGameStateSystem.Map map)
    {
        var reached = new HashSet<Vector2Int>();
        foreach (var land in Cells(map).Where(cell => HasGround(map, cell)).GroupBy(cell => map.tiles[cell.X, cell.Y].fogIndex).OrderBy(group => group.Key))
        {
            HashSet<Vector2Int> cells = [.. land];
            var open = new Queue<Vector2Int>(
                cells.Where(cell => map.tiles[cell.X, cell.Y].deadIndex == 0 || Steps.Any(step => reached.Contains(cell + step))));
            while (open.TryDequeue(out var cell))
            {
                if (!cells.Remove(cell))
                {
                    continue;
                }

                reached.Add(cell);
                foreach (var step in Steps)
                {
                    open.Enqueue(cell + step);
                }
            }

            foreach (var cell in cells)
            {
                content.Report($"Camp map: The grey ground at {cell} touches no living ground when land {land.Key} opens.");
            }
        }
    }

    private static bool HasGround(CampGameStateSystem.Map map, Vector2Int cell) =>
        cell.X >= 0 && cell.Y >= 0 && cell.X < map.size.X && cell.Y < map.size.Y && !string.IsNullOrEmpty(map.tiles[cell.X, cell.Y].prefab);

    internal static IEnumerable<Vector2Int> Cells(CampGameStateSystem.Map map) =>
        from y in Enumerable.Range(0, map.size.Y) from x in Enumerable.Range(0, map.size.X) select new Vector2Int(x, y);
}
