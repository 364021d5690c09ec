namespace Quorvel.Shadeforge;

/// <summary>What the game data says about the lands under fog.</summary>
public static class Lands
{
    public static InfoComponent? Info(int land) => ConfigManager.GetConfigEntity($"land_{land}") is { hasInfo: true } entry ? entry.info : null;

    public static int RequiredPower(int land)
    {
        var config = ConfigManager.Of("fog_area_config").fogAreaConfig;
        return Array.IndexOf(config.index, land) is >= 0 and var place ? config.requiredPower[place] : 0;
    }
}
