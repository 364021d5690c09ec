namespace Quorvel.Shadeforge.Data;

/// <summary>The game data by path, in the order in which it is read.</summary>
public static class GameDataFiles
{
    public const string Folder = "Data/GameData/";

    public static readonly IReadOnlyList<string> Paths = Array.ConvertAll(
        [
            "CampObjects", "DeadTiles", "Fog", "Actions", "Currencies", "ShopData", "General", "Enemies", "Levels", "LevelDifficulties",
            "DailyLevelGoals", "Quests", "LevelQuests", "IAP", "LevelObjectives", "LocalNotification", "DropItems", "PlayerLevels", "DroneUpgrades",
        ],
        (string name) => Folder + name);
}
