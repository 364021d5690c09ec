/*
 * Registers the short flashes under the AnimationFX folder of the level prefabs. Register lists
 * id, picture and timing, and Add turns each line into a factory for a root with a controller, a
 * player with a single clip, and the child "Flash" that the clip moves.
 */
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Flashes that last a moment and end by themselves.</summary>
internal static class LevelEffectTemplates
{
    public static void Register()
    {
        Add("KillFX", "hit_burst");
        // Shrinks from 1.3 to 1, so the mark closes in on its target instead of bursting outwards.
        Add("TapFX", "tap_guard", LevelOrder.Mark, from: 1.3f, to: 1f);
        Add("TapFloorFX", "tap_marker", LevelOrder.Path);
        Add("TapDeniedFX", "tap_denied", LevelOrder.Mark, from: 1.2f, to: 1f);
        Add("SparkFX", "bullet_spark", seconds: .25f);
        Add("DodgeFX", "dodge");
        Add("ShieldBreakFX", "shield_break");
        Add("CollectFX", "collect_burst");
        Add("HealFX", "heal_burst", seconds: .8f);
        Add("WreckFX", "drone_damaged", LevelOrder.Fallen, seconds: 1.4f, from: 1f, to: .7f);
        Add("SmokeFX", "kill_burst", seconds: .7f);
    }

    private static void Add(string id, string picture, int order = LevelOrder.Burst, float seconds = .5f, float from = .4f, float to = 1.3f) =>
        Templates.Add(Constants.Level.LEVEL_PREFAB_FOLDER + "AnimationFX/" + id, () =>
        {
            var root = new SceneNode(id);
            root.Add<EntityLink>();
            // The clip gets the same seconds, so picture and lifetime change together.
            root.Add(new AnimationFXViewController { DestroyTime = seconds });
            root.Add(new ClipPlayer(LevelClips.Grow(LevelClips.Burst, seconds, from, to)));
            LevelTemplates.AddPicture(root, "Flash", picture, order);
            return root;
        });
}
