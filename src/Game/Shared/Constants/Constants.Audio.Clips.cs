/*
 * Names the game's sounds by path and maps the keys that callers ask for to those paths. Each path
 * constant in Clip has one entry in Clips, mostly with the path as its own key, and the groups and
 * least intervals of the same partial class are built from these constants too, so a moved file is
 * changed in one place. A new sound takes two steps, a constant and an entry in Clips; without the
 * entry a lookup by its path finds nothing. The volumes are plain figures beside the paths and
 * have no entries.
 */
namespace Quorvel.Shadeforge;

public static partial class Constants
{
    public static partial class Audio
    {
        /// <summary>Paths of the sounds, and how loud the music plays.</summary>
        public static class Clip
        {
            /// <summary>
            /// Serves both as the key to ask for and as the path that Clips returns for it. The
            /// dictionary compares keys exactly, so capitals and hyphens count.
            /// </summary>
            public const string CAMP_BACKGROUND = "Sounds/Music/Background";
            /// <summary>
            /// No volume below is named for this one; CAMP_BACKGROUND_VOLUME is the only figure for
            /// the camp's music.
            /// </summary>
            public const string CAMP_BACKGROUND_QUIET = "Sounds/Music/Background-Quiet";
            public const string LEVEL_BACKGROUND_CALM = "Sounds/Music/Background-1";
            /// <summary>
            /// Counterpart of LEVEL_BACKGROUND_CALM. Their two volumes are separate constants but
            /// equal, 0.7, so a change of track brings no change of setting.
            /// </summary>
            public const string LEVEL_BACKGROUND_ALERTED = "Sounds/Music/Background-2";

            /// <summary>
            /// Stands in Clips under "tap", not under its path: Clips["tap"] gives
            /// "Sounds/Camp/UI/UI-Tap", while indexing with this constant throws
            /// KeyNotFoundException.
            /// </summary>
            public const string UI_TAP = "Sounds/Camp/UI/UI-Tap";
            /// <summary>
            /// Asked for as "collapsed"; this path is only the value of that entry, not a key.
            /// </summary>
            public const string UI_COLLAPSED = "Sounds/Camp/UI/UI-Collapsed";

            /// <summary>
            /// The three discovery sounds form Group.OBJECT_DISCOVERED_LIST. A fourth would need
            /// its constant, its entry in Clips and a place in that list, or the random choice
            /// would never reach it.
            /// </summary>
            public const string CAMP_OBJECT_DISCOVERED_1 = "Sounds/Camp/General/Object-Discovered-1";
            public const string CAMP_OBJECT_DISCOVERED_2 = "Sounds/Camp/General/Object-Discovered-2";
            public const string CAMP_OBJECT_DISCOVERED_3 = "Sounds/Camp/General/Object-Discovered-3";
            public const string DAILY_QUEST_COMPLETED = "Sounds/Camp/General/Daily-Quest-Completed";
            /// <summary>
            /// The lower-case "requirementsmet" breaks the pattern of the neighbouring names but is
            /// part of the path and of the key, so it has to be kept letter for letter.
            /// </summary>
            public const string DAILY_QUEST_REQUIREMENTSMET = "Sounds/Camp/General/Daily-Quest-requirementsmet";
            /// <summary>
            /// Its key in Clips is "new_area_unlocked", with underscores and without a folder.
            /// </summary>
            public const string NEW_AREA_UNLOCKED = "Sounds/Camp/General/New-Area-Unlocked";
            public const string FOG_DISSIPATING = "Sounds/Camp/General/Fog-Dissipating";
            /// <summary>
            /// Its key is "XP-Gained", the last part of the path. That is no general rule:
            /// GOLD_GAINED is keyed by its full path, and "Gold-Gained" alone finds nothing.
            /// </summary>
            public const string XP_GAINED = "Sounds/Camp/General/XP-Gained";
            public const string GOLD_GAINED = "Sounds/Camp/General/Gold-Gained";
            public const string BUBBLE_TAP = "Sounds/Camp/General/Bubble-Tap";
            /// <summary>
            /// A different sound from LEVEL_STARTED, and in the camp's folder rather than the
            /// drone's; the folder cannot be told from the constant's prefix.
            /// </summary>
            public const string LEVEL_STARTING = "Sounds/Camp/General/Level-Starting";

            /// <summary>
            /// Taken in turn with MINION_AWAKE_2 through the group "minion_awake". The least
            /// interval of 0.7 seconds is filed under the group's name, not under either path.
            /// </summary>
            public const string MINION_AWAKE_1 = "Sounds/Camp/Minions/Minion-Awake-1";
            public const string MINION_AWAKE_2 = "Sounds/Camp/Minions/Minion-Awake-2";
            public const string MINION_CONFIRM_1 = "Sounds/Camp/Minions/Minion-Confirm-1";
            public const string MINION_CONFIRM_2 = "Sounds/Camp/Minions/Minion-Confirm-2";
            /// <summary>
            /// Belongs to no group in spite of its number, so its interval of 0.6 seconds is filed
            /// under its own path.
            /// </summary>
            public const string MINION_HARVESTING_1 = "Sounds/Camp/Minions/Minion-Harvesting-1";

            /// <summary>
            /// The three chest sounds are numbered like a group but none is defined for them, so a
            /// caller has to name the one it wants.
            /// </summary>
            public const string CHEST_OPENED_1 = "Sounds/Camp/Objects/Chest-Opened-1";
            public const string CHEST_OPENED_2 = "Sounds/Camp/Objects/Chest-Opened-2";
            public const string CHEST_OPENED_3 = "Sounds/Camp/Objects/Chest-Opened-3";
            public const string JUICE_PRODUCTION_COMPLETE = "Sounds/Camp/Objects/Juice-Production-Complete";
            public const string JUICE_PRODUCTION_STARTED = "Sounds/Camp/Objects/Juice-Production-Started";
            public const string JUICE_PRODUCTION_RUSHED = "Sounds/Camp/Objects/Juice-Production-Rushed";
            public const string MINION_BELL_USED = "Sounds/Camp/Objects/Minion-Bell-Used";
            public const string OBJECT_PICKED_UP = "Sounds/Camp/Objects/Object-Picked-Up";
            public const string OBJECT_PLACED = "Sounds/Camp/Objects/Object-Placed";
            public const string ON_MERGE_1 = "Sounds/Camp/Objects/On-Merge-1";
            public const string ON_MERGE_2 = "Sounds/Camp/Objects/On-Merge-2";
            public const string ON_MERGE_3 = "Sounds/Camp/Objects/On-Merge-3";
            /// <summary>
            /// The only merge sound with an interval of its own, 0.4 seconds; neither the group
            /// "on_merge" nor its other three members have one.
            /// </summary>
            public const string ON_MERGE_4 = "Sounds/Camp/Objects/On-Merge-4";
            public const string GENERATOR_OBJECT_COLLECTED = "Sounds/Camp/Objects/O-Generator-Object-Collected";

            /// <summary>
            /// The dot belongs to the name and starts no file extension. Code that replaced an
            /// extension here would turn both the gold and the diamond path into the same
            /// "Object-Purchased" name.
            /// </summary>
            public const string OBJECT_PURCHASED_GOLD = "Sounds/Camp/Shop/Object-Purchased.Gold";
            public const string OBJECT_PURCHASED_DIAMONDS = "Sounds/Camp/Shop/Object-Purchased.Diamonds";
            public const string OBJECT_SOLD = "Sounds/Camp/Shop/Object-Sold";

            public const string LEVEL_WON = "Sounds/Drone/Level/Won";
            public const string LEVEL_LOST = "Sounds/Drone/Level/Lost";
            public const string LEVEL_STARTED = "Sounds/Drone/Level/Started";

            public const string DRONE_START = "Sounds/Drone/Drone/Start";
            /// <summary>
            /// Both attack sounds share the interval of 0.3 seconds that is filed under the group
            /// "drone_attack".
            /// </summary>
            public const string DRONE_ATTACK_1 = "Sounds/Drone/Drone/Attack-1";
            public const string DRONE_ATTACK_2 = "Sounds/Drone/Drone/Attack-2";
            public const string DRONE_DEATH = "Sounds/Drone/Drone/Death";
            public const string DRONE_LOOT_COLLECTED = "Sounds/Drone/Drone/Loot-Collected";
            public const string DRONE_HEAL = "Sounds/Drone/Drone/Heal";
            public const string DRONE_SPEED_BOOST = "Sounds/Drone/Drone/Speed-Boost";
            public const string DRONE_FLY = "Sounds/Drone/Drone/Fly";

            public const string ENEMY_SHIELD_HIT = "Sounds/Drone/Enemies/Shield-Hit";
            public const string ENEMY_ALERTED = "Sounds/Drone/Enemies/Alerted";
            /// <summary>
            /// Walking and running have three sounds each but no group and no least interval, so
            /// both the choice and the pace are left to the caller.
            /// </summary>
            public const string ENEMY_WALK_1 = "Sounds/Drone/Enemies/Walk-1";
            public const string ENEMY_WALK_2 = "Sounds/Drone/Enemies/Walk-2";
            public const string ENEMY_WALK_3 = "Sounds/Drone/Enemies/Walk-3";
            public const string ENEMY_RUN_1 = "Sounds/Drone/Enemies/Run-1";
            public const string ENEMY_RUN_2 = "Sounds/Drone/Enemies/Run-2";
            public const string ENEMY_RUN_3 = "Sounds/Drone/Enemies/Run-3";
            public const string ENEMY_SHOOTING_1 = "Sounds/Drone/Enemies/Shooting-Bullet-1";
            public const string ENEMY_SHOOTING_2 = "Sounds/Drone/Enemies/Shooting-Bullet-2";
            public const string ENEMY_SHOOTING_3 = "Sounds/Drone/Enemies/Shooting-Bullet-3";
            public const string ENEMY_DEATH = "Sounds/Drone/Enemies/Enemy-Death";
            public const string ENEMY_BIG_ALERTED = "Sounds/Drone/Enemies/Big-Alerted";
            public const string ENEMY_REVIVED = "Sounds/Drone/Enemies/Revived";

            /// <summary>
            /// Volumes are kept apart from Clips, which maps only strings; whoever starts the music
            /// has to pair the track with its figure.
            /// </summary>
            public const float CAMP_BACKGROUND_VOLUME = 0.5f;
            public const float LEVEL_BACKGROUND_CALM_VOLUME = 0.7f;
            public const float LEVEL_BACKGROUND_ALERTED_VOLUME = 0.7f;
        }

        /// <summary>What every key plays. Most clips are known by their path, four by a short name.</summary>
        public static readonly IReadOnlyDictionary<string, string> Clips = new OrderedDictionary<string, string>
        {
            [Clip.CAMP_BACKGROUND] = Clip.CAMP_BACKGROUND,
            [Clip.CAMP_BACKGROUND_QUIET] = Clip.CAMP_BACKGROUND_QUIET,
            [Clip.LEVEL_BACKGROUND_CALM] = Clip.LEVEL_BACKGROUND_CALM,
            [Clip.LEVEL_BACKGROUND_ALERTED] = Clip.LEVEL_BACKGROUND_ALERTED,
            ["tap"] = Clip.UI_TAP,
            ["collapsed"] = Clip.UI_COLLAPSED,
            [Clip.CAMP_OBJECT_DISCOVERED_1] = Clip.CAMP_OBJECT_DISCOVERED_1,
            [Clip.CAMP_OBJECT_DISCOVERED_2] = Clip.CAMP_OBJECT_DISCOVERED_2,
            [Clip.CAMP_OBJECT_DISCOVERED_3] = Clip.CAMP_OBJECT_DISCOVERED_3,
            [Clip.DAILY_QUEST_COMPLETED] = Clip.DAILY_QUEST_COMPLETED,
            [Clip.DAILY_QUEST_REQUIREMENTSMET] = Clip.DAILY_QUEST_REQUIREMENTSMET,
            ["new_area_unlocked"] = Clip.NEW_AREA_UNLOCKED,
            [Clip.FOG_DISSIPATING] = Clip.FOG_DISSIPATING,
            ["XP-Gained"] = Clip.XP_GAINED,
            [Clip.GOLD_GAINED] = Clip.GOLD_GAINED,
            [Clip.BUBBLE_TAP] = Clip.BUBBLE_TAP,
            [Clip.LEVEL_STARTING] = Clip.LEVEL_STARTING,
            [Clip.MINION_AWAKE_1] = Clip.MINION_AWAKE_1,
            [Clip.MINION_AWAKE_2] = Clip.MINION_AWAKE_2,
            [Clip.MINION_CONFIRM_1] = Clip.MINION_CONFIRM_1,
            [Clip.MINION_CONFIRM_2] = Clip.MINION_CONFIRM_2,
            [Clip.MINION_HARVESTING_1] = Clip.MINION_HARVESTING_1,
            [Clip.CHEST_OPENED_1] = Clip.CHEST_OPENED_1,
            [Clip.CHEST_OPENED_2] = Clip.CHEST_OPENED_2,
            [Clip.CHEST_OPENED_3] = Clip.CHEST_OPENED_3,
            [Clip.JUICE_PRODUCTION_COMPLETE] = Clip.JUICE_PRODUCTION_COMPLETE,
            [Clip.JUICE_PRODUCTION_STARTED] = Clip.JUICE_PRODUCTION_STARTED,
            [Clip.JUICE_PRODUCTION_RUSHED] = Clip.JUICE_PRODUCTION_RUSHED,
            [Clip.MINION_BELL_USED] = Clip.MINION_BELL_USED,
            [Clip.OBJECT_PICKED_UP] = Clip.OBJECT_PICKED_UP,
            [Clip.OBJECT_PLACED] = Clip.OBJECT_PLACED,
            [Clip.ON_MERGE_1] = Clip.ON_MERGE_1,
            [Clip.ON_MERGE_2] = Clip.ON_MERGE_2,
            [Clip.ON_MERGE_3] = Clip.ON_MERGE_3,
            [Clip.ON_MERGE_4] = Clip.ON_MERGE_4,
            [Clip.GENERATOR_OBJECT_COLLECTED] = Clip.GENERATOR_OBJECT_COLLECTED,
            [Clip.OBJECT_PURCHASED_GOLD] = Clip.OBJECT_PURCHASED_GOLD,
            [Clip.OBJECT_PURCHASED_DIAMONDS] = Clip.OBJECT_PURCHASED_DIAMONDS,
            [Clip.OBJECT_SOLD] = Clip.OBJECT_SOLD,
            [Clip.LEVEL_WON] = Clip.LEVEL_WON,
            [Clip.LEVEL_LOST] = Clip.LEVEL_LOST,
            [Clip.LEVEL_STARTED] = Clip.LEVEL_STARTED,
            [Clip.DRONE_START] = Clip.DRONE_START,
            [Clip.DRONE_ATTACK_1] = Clip.DRONE_ATTACK_1,
            [Clip.DRONE_ATTACK_2] = Clip.DRONE_ATTACK_2,
            [Clip.DRONE_DEATH] = Clip.DRONE_DEATH,
            [Clip.DRONE_LOOT_COLLECTED] = Clip.DRONE_LOOT_COLLECTED,
            [Clip.DRONE_HEAL] = Clip.DRONE_HEAL,
            [Clip.DRONE_SPEED_BOOST] = Clip.DRONE_SPEED_BOOST,
            [Clip.DRONE_FLY] = Clip.DRONE_FLY,
            [Clip.ENEMY_SHIELD_HIT] = Clip.ENEMY_SHIELD_HIT,
            [Clip.ENEMY_ALERTED] = Clip.ENEMY_ALERTED,
            [Clip.ENEMY_WALK_1] = Clip.ENEMY_WALK_1,
            [Clip.ENEMY_WALK_2] = Clip.ENEMY_WALK_2,
            [Clip.ENEMY_WALK_3] = Clip.ENEMY_WALK_3,
            [Clip.ENEMY_RUN_1] = Clip.ENEMY_RUN_1,
            [Clip.ENEMY_RUN_2] = Clip.ENEMY_RUN_2,
            [Clip.ENEMY_RUN_3] = Clip.ENEMY_RUN_3,
            [Clip.ENEMY_SHOOTING_1] = Clip.ENEMY_SHOOTING_1,
            [Clip.ENEMY_SHOOTING_2] = Clip.ENEMY_SHOOTING_2,
            [Clip.ENEMY_SHOOTING_3] = Clip.ENEMY_SHOOTING_3,
            [Clip.ENEMY_DEATH] = Clip.ENEMY_DEATH,
            [Clip.ENEMY_BIG_ALERTED] = Clip.ENEMY_BIG_ALERTED,
            [Clip.ENEMY_REVIVED] = Clip.ENEMY_REVIVED,
        };
    }
}
