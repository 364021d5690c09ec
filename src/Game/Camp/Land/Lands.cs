namespace Quorvel.Shadeforge;

/// <summary>What the game data says about the lands under fog.</summary>
public static class Lands
{
    private static FogAreaConfig Config => ConfigManager.GetConfigEntity("fog_area_config")!.fogAreaConfig;

    public static InfoComponent? Info(int land) => ConfigManager.GetConfigEntity($"land_{land}") is { hasInfo: true } entry ? entry.info : null;

    public static string NameOf(int land) => Info(land)?.name ?? "";

    public static int RequiredPower(int land) => Array.IndexOf(Config.index, land) is >= 0 and var place ? Config.requiredPower[place] : 0;
}
