namespace Quorvel.Shadeforge;

/// <summary>What the game data says about the lands under fog.</summary>
public static class Lands
{
    private static FogAreaConfig Config => ConfigManager.GetConfigEntity("fog_area_config")!.fogAreaConfig;

    public static string NameOf(int land) => Array.IndexOf(Config.index, land) is >= 0 and var place ? Config.name[place] : "";

    public static int RequiredPower(int land) => Array.IndexOf(Config.index, land) is >= 0 and var place ? Config.requiredPower[place] : 0;
}
