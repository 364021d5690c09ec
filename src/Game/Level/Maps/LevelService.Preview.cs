namespace Quorvel.Shadeforge;

public sealed partial class LevelService
{
    /// <summary>Ground and blocks of a drawn map, to look at. None where chance puts the place together only at the start.</summary>
    public string?[][,]? GetView(LevelData data) => string.IsNullOrEmpty(data.mapId) ? null : GetMap(data.mapId).grid;

    /// <summary>Who waits there, as far as it can be known before: kinds of guards, each with how many there are at least.</summary>
    public List<(string Id, int Least, bool IsExact)> GetGuards(LevelData data)
    {
        var difficulty = ConfigManager.Of(data.levelId).levelDifficultyConfig;
        var drawn = data.useTiledUnits ? GetMap(data.mapId).enemies : [];
        var guards = new List<(string Id, int Least, bool IsExact)>();
        foreach (var (id, chance) in difficulty.Guards)
        {
            var known = drawn.Count(guard => guard.id == id);
            if (known + chance.Most > 0)
            {
                guards.Add((id, known + (int)chance.Least, (int)chance.Least == chance.Most));
            }
        }

        return guards;
    }
}
