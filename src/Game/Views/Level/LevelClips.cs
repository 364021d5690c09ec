/*
 * Holds the keyframes of drone, guards and short effects as static data, put together from small
 * helpers that return tracks. A track's path starts at the node that carries the clip player, as
 * in "Body" or "Hurt/Flash", so it must match the child names that the template classes give.
 * Clips that share a player also reset what another of them may have left behind.
 */
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>How the drone and the guards move. Times are seconds, lengths world units, the front is to the right.</summary>
internal static class LevelClips
{
    /// <summary>
    /// The effect templates give their one clip this name, whatever picture it moves.
    /// </summary>
    public const string Burst = "Burst";

    /// <summary>
    /// The damage clip shows Hurt in place of Body for .36 seconds and swings it to -16 and 12
    /// degrees before it rests at 0. The idle clip switches both nodes back itself, so the right
    /// picture remains even if the damage clip is cut short.
    /// </summary>
    public static readonly Clip[] Drone =
    [
        new Clip("Drone_iddle", 1.8f, true, Off("Hurt"), On("Body"), Still("Body", ClipProperty.Rotation),
            Wave("Body", ClipProperty.ScaleX, 1f, 1.05f, 1.8f), Wave("Body", ClipProperty.ScaleY, 1f, 1.05f, 1.8f)),
        new Clip("Drone_damage", .36f, false,
            new ClipTrack("Hurt", ClipProperty.Active, new ClipKey(0f, 1f), new ClipKey(.36f, 0f, Easing.Functions.Linear)),
            new ClipTrack("Hurt/Flash", ClipProperty.Alpha, new ClipKey(0f, .9f), new ClipKey(.12f, 0f)),
            new ClipTrack("Body", ClipProperty.Active, new ClipKey(0f, 0f), new ClipKey(.36f, 1f, Easing.Functions.Linear)),
            new ClipTrack("Hurt", ClipProperty.Rotation, new ClipKey(0f, 0f), new ClipKey(.07f, -16f), new ClipKey(.18f, 12f), new ClipKey(.36f, 0f))),
    ];

    /// <summary>
    /// Every clip sets both Body and Fallen, so they can follow each other in any order. Floating
    /// zeroes the X that the recoil shifts, and shooting zeroes the rotation that floating swings.
    /// The recoil goes to -.08, which is backwards, and the blanket stays invisible until 1.9
    /// seconds.
    /// </summary>
    public static readonly Clip[] Guard =
    [
        new Clip("Enemy_soldier_Floating", .9f, true, On("Body"), Off("Fallen"), Still("Body", ClipProperty.X),
            Wave("Body", ClipProperty.Rotation, -4f, 4f, .9f), Wave("Body", ClipProperty.ScaleY, 1f, 1.04f, .45f)),
        new Clip("Enemy_soldier_shoot", .2f, false, On("Body"), Off("Fallen"), Still("Body", ClipProperty.Rotation),
            new ClipTrack("Body", ClipProperty.X, new ClipKey(0f, 0f), new ClipKey(.04f, -.08f), new ClipKey(.2f, 0f))),
        new Clip("Enemy_soldier_dead", 2.4f, false, Off("Body"), On("Fallen"),
            Settle("Fallen", ClipProperty.ScaleX), Settle("Fallen", ClipProperty.ScaleY),
            new ClipTrack("Fallen/Blanket", ClipProperty.Alpha, new ClipKey(0f, 0f), new ClipKey(1.9f, 0f), new ClipKey(2.4f, 1f))),
    ];

    /// <summary>
    /// Opaque for the first .4 * .12 = .048 seconds, then it fades while it still grows.
    /// </summary>
    public static readonly Clip Muzzle = Grow("Enemies_shoot_fx", .12f, .7f, 1.1f);

    /// <summary>A flash, then snoring until the blanket comes.</summary>
    public static readonly Clip DeadFx = new("Dead_fx", 2.4f, false,
        [.. Grow("", .5f, .4f, 1.3f).Tracks, new ClipTrack("Sleep", ClipProperty.Alpha, new ClipKey(.4f, 0f), new ClipKey(.6f, 1f), new ClipKey(2f, 1f), new ClipKey(2.4f, 0f))]);

    /// <summary>Three waves, one after the other.</summary>
    public static readonly Clip RadioCall = new("Call", 1.35f, false, [.. WaveAt("1", 0f), .. WaveAt("2", .4f), .. WaveAt("3", .8f)]);

    /// <summary>Swells and fades; the picture is the node "Flash".</summary>
    public static Clip Grow(string name, float seconds, float from, float to) => new(name, seconds, false,
        new ClipTrack("Flash", ClipProperty.ScaleX, new ClipKey(0f, from, Easing.Functions.QuadraticEaseOut), new ClipKey(seconds, to)),
        new ClipTrack("Flash", ClipProperty.ScaleY, new ClipKey(0f, from, Easing.Functions.QuadraticEaseOut), new ClipKey(seconds, to)),
        new ClipTrack("Flash", ClipProperty.Alpha, new ClipKey(0f, 1f), new ClipKey(.4f * seconds, 1f), new ClipKey(seconds, 0f)));

    private static ClipTrack On(string path) => new(path, ClipProperty.Active, new ClipKey(0f, 1f));

    private static ClipTrack Off(string path) => new(path, ClipProperty.Active, new ClipKey(0f, 0f));

    /// <summary>
    /// Pins a property at 0, against what another clip of the same player did to it.
    /// </summary>
    private static ClipTrack Still(string path, ClipProperty property) => new(path, property, new ClipKey(0f, 0f));

    /// <summary>
    /// Ends on the value it began with, so a loop shows no jump: 1 to 1.05 over 1.8 seconds has its
    /// peak at .9.
    /// </summary>
    private static ClipTrack Wave(string path, ClipProperty property, float from, float to, float seconds) =>
        new(path, property, new ClipKey(0f, from), new ClipKey(seconds / 2f, to), new ClipKey(seconds, from));

    /// <summary>
    /// Shrinks from 1.3 to full size within .3 seconds, and the back easing overshoots a little
    /// before it rests.
    /// </summary>
    private static ClipTrack Settle(string path, ClipProperty property) =>
        new(path, property, new ClipKey(0f, 1.3f, Easing.Functions.BackEaseOut), new ClipKey(.3f, 1f));

    /// <summary>
    /// One ring, which grows for .55 seconds. The last of RadioCall starts at .8 and ends at 1.35,
    /// just the clip's length, so a later start needs a longer clip.
    /// </summary>
    private static ClipTrack[] WaveAt(string path, float start) =>
    [
        new(path, ClipProperty.ScaleX, new ClipKey(start, .6f), new ClipKey(start + .55f, 2.6f)),
        new(path, ClipProperty.ScaleY, new ClipKey(start, .6f), new ClipKey(start + .55f, 2.6f)),
        new(path, ClipProperty.Alpha, new ClipKey(start, 0f), new ClipKey(start + .05f, 1f), new ClipKey(start + .55f, 0f)),
    ];
}
