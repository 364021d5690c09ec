/*
 * Lets terminal commands choose the looks of level, enemies and player. Each setter lends its own
 * static field to TrySet, which stores the key only when a template for it is found. OnEntering
 * hands the fields to LevelBuilder.Build.
 */
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

public sealed partial class LevelGameStateSystem
{
    // Null means the usual looks. What is set here shows in the next level.
    private static string? currentLevelSkin;
    private static string? currentEnemySkin;
    private static string? currentPlayerSkin;

    [TerminalCommand("set_level_skin")]
    public static bool SetLevelSkin(string t) =>
        TrySet(ref currentLevelSkin, t, $"{Constants.Level.LEVEL_SKIN_FOLDER}{t}/Obstacles/{LevelBuilder.BorderId}", "a level skin set");

    /// <summary>
    /// The prefab of the first guard stands for the whole set; other guards are not looked up.
    /// </summary>
    [TerminalCommand("set_enemy_skin")]
    public static bool SetEnemySkin(string t) =>
        TrySet(ref currentEnemySkin, t, $"{Constants.Level.ENEMY_SKIN_FOLDER}{t}/{FirstGuard.prefab}", "an enemy skin set");

    [TerminalCommand("set_player_skin")]
    public static bool SetPlayerSkin(string t) => TrySet(ref currentPlayerSkin, t, Constants.Level.PLAYER_SKIN_FOLDER + t, "a player skin set");

    [TerminalCommand("set_global_skin")]
    public static void SetGlobalSkin(string t)
    {
        // Each set is tried by itself. A key that has level and enemy looks but none for the
        // player changes two and logs an error for the third.
        foreach (var (name, set) in (ReadOnlySpan<(string, Func<string, bool>)>)[("Level", SetLevelSkin), ("Enemy", SetEnemySkin), ("Player", SetPlayerSkin)])
        {
            Terminal.Logger.Log($"Setting {name} skin '{t}'");
            if (set(t))
            {
                Terminal.Logger.Log("<color=#88ff00>Done.</color>");
            }
        }
    }

    /// <summary>
    /// The fields are static and outlive the system, so they keep their keys until this is called.
    /// </summary>
    internal static void ForgetSkins() => currentLevelSkin = currentEnemySkin = currentPlayerSkin = null;

    /// <summary>
    /// Needs at least one enemy config, or the index fails.
    /// </summary>
    private static EnemyConfig FirstGuard => ConfigManager.GetConfigEntities(ConfigMatcher.EnemyConfig)[0].enemyConfig;

    /// <summary>A set exists when it has what every level needs.</summary>
    private static bool TrySet(ref string? skin, string key, string template, string what)
    {
        // An unknown key leaves the earlier choice in place.
        if (Templates.Find(template) is null)
        {
            Terminal.Logger.LogError($"ERROR: Couldn't locate {what} corresponding to the key '{key}'");
            return false;
        }

        skin = key;
        return true;
    }
}
