/*
 * Holds the resource paths of the game data and of one effect, and the order in which the data is
 * loaded. The folder constants are joined at compile time, so CAMP_OBJECTS_DATA is
 * "Data/GameData/CampObjects", and moving the folder means changing one constant. Each data path
 * is also listed in DATA_FILES.
 */
namespace Quorvel.Shadeforge;

public static partial class Constants
{
    /// <summary>Paths of resources, without extension.</summary>
    public static class ResourceKey
    {
        public const string DISTORTION_EFFECT = "Prefabs/Effects/MergeDistortion";
        /// <summary>
        /// Ends in a slash, as GAME_DATA_FOLDER does, because the names are appended without a
        /// separator.
        /// </summary>
        public const string DATA_FOLDER = "Data/";
        public const string GAME_DATA_FOLDER = DATA_FOLDER + "GameData/";
        public const string CAMP_OBJECTS_DATA = GAME_DATA_FOLDER + "CampObjects";
        public const string DEAD_TILES_DATA = GAME_DATA_FOLDER + "DeadTiles";
        /// <summary>
        /// The file is called "Fog", not after the constant; LOCAL_NOTIFICATIONS likewise names a
        /// file in the singular.
        /// </summary>
        public const string FOG_TILES_DATA = GAME_DATA_FOLDER + "Fog";
        public const string ACTIONS_DATA = GAME_DATA_FOLDER + "Actions";
        public const string CURRENCY_DATA = GAME_DATA_FOLDER + "Currencies";
        public const string SHOP_DATA = GAME_DATA_FOLDER + "ShopData";
        public const string GENERAL = GAME_DATA_FOLDER + "General";
        public const string ENEMIES = GAME_DATA_FOLDER + "Enemies";
        public const string LEVELS = GAME_DATA_FOLDER + "Levels";
        public const string LEVEL_DIFFICULTIES = GAME_DATA_FOLDER + "LevelDifficulties";
        public const string DAILY_LEVEL_GOALS = GAME_DATA_FOLDER + "DailyLevelGoals";
        public const string QUESTS = GAME_DATA_FOLDER + "Quests";
        public const string LEVEL_QUESTS = GAME_DATA_FOLDER + "LevelQuests";
        public const string IAP = GAME_DATA_FOLDER + "IAP";
        public const string LEVEL_OBJECTIVES = GAME_DATA_FOLDER + "LevelObjectives";
        public const string LOCAL_NOTIFICATIONS = GAME_DATA_FOLDER + "LocalNotification";
        public const string DROP_ITEMS = GAME_DATA_FOLDER + "DropItems";
        public const string PLAYER_LEVELS = GAME_DATA_FOLDER + "PlayerLevels";
        /// <summary>
        /// A constant added here is not loaded until it also stands in DATA_FILES, and its place
        /// there matters: it must follow any file whose entries it adds to.
        /// </summary>
        public const string DRONE_UPGRADES = GAME_DATA_FOLDER + "DroneUpgrades";

        /// <summary>In loading order: a later file may add to what an earlier one began.</summary>
        public static readonly IReadOnlyList<string> DATA_FILES =
        [
            CAMP_OBJECTS_DATA,
            DEAD_TILES_DATA,
            FOG_TILES_DATA,
            ACTIONS_DATA,
            CURRENCY_DATA,
            SHOP_DATA,
            GENERAL,
            ENEMIES,
            LEVELS,
            LEVEL_DIFFICULTIES,
            DAILY_LEVEL_GOALS,
            QUESTS,
            LEVEL_QUESTS,
            IAP,
            LEVEL_OBJECTIVES,
            LOCAL_NOTIFICATIONS,
            DROP_ITEMS,
            PLAYER_LEVELS,
            DRONE_UPGRADES,
        ];
    }
}
