namespace Quorvel.Shadeforge;

public sealed partial class LevelService
{
    /// <summary>What the place looks like: ground and blocks of its drawn map, or of a piece that chance may use. Read only.</summary>
    public string?[][,] GetView(LevelData data) =>
        GetMap(string.IsNullOrEmpty(data.mapId) ? Constants.Level.LEVEL_LAYOUTS[data.index % Constants.Level.LEVEL_LAYOUTS.Count] : data.mapId).grid;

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
