/*
 * Adds to the clip paths the rules for playing them: which clips stand in for one another, how
 * soon a sound may be repeated, and which one a purchase makes. A group's name leads through
 * Groups to a list of paths, each of which is also a key of Clips. Durations mixes both kinds of
 * key, and a sound without an entry has no interval set. GetCurrencySound returns a path that is a
 * key of Clips as well; energy, upgrade points, unknown ids and null all give null, which callers
 * must expect.
 */
namespace Quorvel.Shadeforge;

public static partial class Constants
{
    public static partial class Audio
    {
        /// <summary>Sounds that take turns: a group plays one of its clips at random.</summary>
        public static class Group
        {
            /// <summary>
            /// Group names must stay distinct from the keys of Clips, as they now are, so that one
            /// string cannot mean both a clip and a group.
            /// </summary>
            public const string OBJECT_DISCOVERED = "discovery";
            public const string MINION_AWAKE = "minion_awake";
            public const string MINION_CONFIRM = "minion_confirm";
            public const string ON_MERGE = "on_merge";
            public const string DRONE_ATTACK = "drone_attack";
            /// <summary>
            /// Its interval of 0.5 seconds is twice ENEMY_SHOOT_RATE, 0.25: of shots at 0, 0.25 and
            /// 0.5 seconds, only the first and third can be heard.
            /// </summary>
            public const string ENEMY_SHOOTING = "enemy_shooting";

            public static readonly IReadOnlyList<string> OBJECT_DISCOVERED_LIST = [Clip.CAMP_OBJECT_DISCOVERED_1, Clip.CAMP_OBJECT_DISCOVERED_2, Clip.CAMP_OBJECT_DISCOVERED_3];
            public static readonly IReadOnlyList<string> MINION_AWAKE_LIST = [Clip.MINION_AWAKE_1, Clip.MINION_AWAKE_2];
            public static readonly IReadOnlyList<string> MINION_CONFIRM_LIST = [Clip.MINION_CONFIRM_1, Clip.MINION_CONFIRM_2];
            public static readonly IReadOnlyList<string> ON_MERGE_LIST = [Clip.ON_MERGE_1, Clip.ON_MERGE_2, Clip.ON_MERGE_3, Clip.ON_MERGE_4];
            public static readonly IReadOnlyList<string> DRONE_ATTACK_LIST = [Clip.DRONE_ATTACK_1, Clip.DRONE_ATTACK_2];
            public static readonly IReadOnlyList<string> ENEMY_SHOOTING_LIST = [Clip.ENEMY_SHOOTING_1, Clip.ENEMY_SHOOTING_2, Clip.ENEMY_SHOOTING_3];
        }

        /// <summary>
        /// A new group has to be entered here besides getting its name and list. The index form of
        /// the initialiser lets a repeated key replace the earlier entry without an error.
        /// </summary>
        public static readonly IReadOnlyDictionary<string, IReadOnlyList<string>> Groups = new OrderedDictionary<string, IReadOnlyList<string>>
        {
            [Group.OBJECT_DISCOVERED] = Group.OBJECT_DISCOVERED_LIST,
            [Group.MINION_AWAKE] = Group.MINION_AWAKE_LIST,
            [Group.MINION_CONFIRM] = Group.MINION_CONFIRM_LIST,
            [Group.ON_MERGE] = Group.ON_MERGE_LIST,
            [Group.DRONE_ATTACK] = Group.DRONE_ATTACK_LIST,
            [Group.ENEMY_SHOOTING] = Group.ENEMY_SHOOTING_LIST,
        };

        /// <summary>The least seconds of game time between two plays of a clip or group.</summary>
        public static readonly IReadOnlyDictionary<string, float> Durations = new Dictionary<string, float>
        {
            [Group.MINION_AWAKE] = 0.7f,
            [Clip.MINION_HARVESTING_1] = 0.6f,
            [Clip.JUICE_PRODUCTION_COMPLETE] = 1f,
            [Clip.JUICE_PRODUCTION_STARTED] = 1f,
            [Clip.JUICE_PRODUCTION_RUSHED] = 1f,
            [Group.DRONE_ATTACK] = 0.3f,
            [Clip.DRONE_HEAL] = 1.5f,
            [Clip.DRONE_SPEED_BOOST] = 1.5f,
            [Clip.DRONE_LOOT_COLLECTED] = 1.5f,
            [Clip.ENEMY_SHIELD_HIT] = 1f,
            [Group.ENEMY_SHOOTING] = 0.5f,
            [Clip.ON_MERGE_4] = 0.4f,
        };

        /// <summary>What a purchase with this currency sounds like; null for those that buy nothing.</summary>
        public static string? GetCurrencySound(string currencyId) => currencyId switch
        {
            Currencies.GEM => Clip.OBJECT_PURCHASED_DIAMONDS,
            Currencies.GOLD => Clip.OBJECT_PURCHASED_GOLD,
            _ => null,
        };
    }
}
