namespace Quorvel.Shadeforge;

public static partial class Constants
{
    public static class Level
    {
        public const string DEFAULT_LEVEL_SKIN = "Default";
        public const string DEFAULT_ENEMY_SKIN = "Default";
        public const string DEFAULT_PLAYER_SKIN = "Default";
        public const string LEVEL_PREFAB_FOLDER = "Prefabs/Level/";
        public const string LEVEL_SKIN_FOLDER = "Prefabs/Level/LevelSkins/";
        public const string ENEMY_SKIN_FOLDER = "Prefabs/Level/EnemySkins/";
        public const string PLAYER_SKIN_FOLDER = "Prefabs/Level/PlayerSkins/";
        public const string TUTORIAL_LEVEL_ID = "tutorial_level";
        public const float ENEMY_HEALTH = 1f;
        public const float ENEMY_MASS = 15f;
        public const float ENEMY_VIEW_MIN_RADIUS = .6f;
        public const float ENEMY_VIEW_RADIUS = 3f;

        /// <summary>Degrees from one edge of the cone to the other.</summary>
        public const float ENEMY_VIEW_ANGLE = 80f;

        /// <summary>Seconds between two shots.</summary>
        public const float ENEMY_SHOOT_RATE = .25f;

        /// <summary>1 hits what it aims at, 0 anything around.</summary>
        public const float ENEMY_ACCURACY = .98f;
        public const float ENEMY_DAMAGE = 1f;
        public const float PROJECTILE_SPEED = 20f;
        public const float PLAYER_PUSH_SPEED = 2f;
        public const float ENEMY_NORMAL_SPEED = 1f;
        public const float ENEMY_SEARCH_SPEED = 3f;
        public const float ENEMY_CHASE_SPEED = 4.5f;
        public const float ENEMY_SEEK_SPEED = 4f;
        public const float SEARCH_STATE_TIME = 6f;
        public const float CHASE_SEARCH_RADIUS = 3f;
        public const float SEARCH_RADIUS = 3f;

        /// <summary>So many cells around a place are looked at for a free one: enough to find the ground beside a large block.</summary>
        public const int CELL_SEARCH = 100;
        public const float HEAL_DISTANCE = 0.5f;
        public const float DROP_COLLECT_DISTANCE = 0.5f;
        public const float DROP_NOT_COLLECTIBLE_TIME = 1f;
        public const float DROP_COLLECT_TIME = 0.45f;
        public const float PLAYER_PUSH_DISTANCE = 0.4f;
        public const float SHOW_MAP_TIME = 1f;
        public const float ZOOM_IN_TIME = 0.5f;
        public const float FOV_PULSATE_TIME = 0.5f;

        /// <summary>The pieces that random levels are put together from.</summary>
        public static readonly IReadOnlyList<string> LEVEL_LAYOUTS = ["fragment_tall_1", "fragment_tall_2", "fragment_tall_3", "fragment_tall_4"];
    }
}
