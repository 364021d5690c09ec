/*
 * Registers the factories for looks under their folder paths. The drone has one fixed path for
 * each set, while guards, floors and blocks go through AddFamily, which reads the picture's name
 * from the end of the path. Winter runs the same factories with clothes, a swapped floor picture
 * or a snow cap. Child names of drone and guard are the track paths in LevelClips, so renaming a
 * node here means renaming its tracks too.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// The looks of drone, guards, floors and blocks, each in two sets: the usual one, and a winter, which the console can choose.
/// Guards, floors and blocks are named like their drawings and need no line here.
/// </summary>
internal static class LevelSkinTemplates
{
    public const string Winter = "Winter";

    // What lies in the open freezes, and what stands there gets snow.
    private static readonly Dictionary<string, string> floorsInWinter = new()
    {
        ["floor_1"] = "floor_snow_1", ["floor_2"] = "floor_snow_2", ["floor_3"] = "floor_snow_1",
        ["floor_slate_1"] = "floor_ice_1", ["floor_slate_2"] = "floor_ice_2",
    };

    /// <summary>
    /// A block that is not named here looks the same in both sets.
    /// </summary>
    private static readonly string[] blocksInTheOpen = ["crate_1", "crate_2", "stone"];

    public static void Register()
    {
        Templates.Add(Constants.Level.PLAYER_SKIN_FOLDER + Constants.Level.DEFAULT_PLAYER_SKIN, static () => CreateDrone());
        Templates.Add(Constants.Level.PLAYER_SKIN_FOLDER + Winter, static () => CreateDrone("drone_hat"));
        AddFamily($"{Constants.Level.ENEMY_SKIN_FOLDER}{Constants.Level.DEFAULT_ENEMY_SKIN}/", static guard => CreateGuard(guard));
        AddFamily($"{Constants.Level.ENEMY_SKIN_FOLDER}{Winter}/", static guard => CreateGuard(guard, "guard_scarf"));

        const string usual = $"{Constants.Level.LEVEL_SKIN_FOLDER}{Constants.Level.DEFAULT_LEVEL_SKIN}/";
        const string winter = $"{Constants.Level.LEVEL_SKIN_FOLDER}{Winter}/";
        AddFamily(usual + "Tiles/", CreateFloor);
        // "floor_1" turns into "floor_snow_1", while a floor without an entry keeps its own name
        // and so its usual picture.
        AddFamily(winter + "Tiles/", static floor => CreateFloor(floorsInWinter.GetValueOrDefault(floor, floor)));
        AddFamily(usual + "Obstacles/", static block => CreateBlock(block));
        AddFamily(winter + "Obstacles/", static block => CreateBlock(block, hasSnow: blocksInTheOpen.Contains(block)));

        // The border of every level asks for it by this name.
        Templates.Add($"{usual}Obstacles/{LevelBuilder.BorderId}", static () => CreateBlock("box_1"));
        // Added by its full path, because the picture is "box_1" and cannot be read from the id as
        // a family does. It gets no snow in winter either.
        Templates.Add($"{winter}Obstacles/{LevelBuilder.BorderId}", static () => CreateBlock("box_1"));
    }

    /// <summary>A guard has two drawings: "Level@guard_medic" stands, "Level@guard_medic_fallen" lies.</summary>
    public static string FallenOf(string guard) => guard + "_fallen";

    /// <summary>
    /// Answers null for a path outside the folder. Inside it, the rest of the path goes to the
    /// factory: "Obstacles/" and "crate_1" give "crate_1". The folder must end with its slash, or
    /// the slash would become part of the picture's name.
    /// </summary>
    private static void AddFamily(string folder, Func<string, SceneNode> create) =>
        Templates.AddFamily(path => path.StartsWith(folder, StringComparison.Ordinal) ? () => create(path[folder.Length..]) : null);

    private static SceneNode CreateFloor(string picture)
    {
        var root = new SceneNode(picture);
        root.Add(new StillView(root.Add(new SpriteRenderer("Level@" + picture) { Layer = DrawLayer.Ground, Order = GroundOrder.Living })));
        return root;
    }

    /// <summary>All edges lie below all blocks, so that only the outline of a group remains.</summary>
    private static SceneNode CreateBlock(string picture, bool hasSnow = false)
    {
        var root = new SceneNode(picture);
        var edge = root.Add(new SpriteRenderer("Level@block_edge"));
        // Where two blocks touch, the neighbour's picture has the higher order and covers the edge
        // between them.
        root.Add(new StillView(edge, root.Add(new SpriteRenderer("Level@" + picture) { Order = 1 })));
        if (hasSnow)
        {
            SnowCap.AddTo(root);
        }

        return root;
    }

    private static SceneNode CreateDrone(string? clothes = null)
    {
        var root = new SceneNode("Drone");
        var body = LevelTemplates.AddPicture(root, "Body", "drone", LevelOrder.Actor);
        body.Add(new SpriteFlipper(body.Get<SpriteRenderer>()!, Pictures.Get("Level@drone"), Pictures.Get("Level@drone_back")));
        Dress(body, clothes);

        // Seen from the side, it hovers over its shadow.
        root.Add(new ObstacleParallaxController { Layers = [new([body], new Vector2(.04f))], IsDynamic = true });
        // Stands beside Body, not under it, so that the damage clip can hide the one and show the
        // other. Its flash hangs below it and is hidden along with it.
        var hurt = LevelTemplates.AddPicture(root, "Hurt", "drone_damaged", LevelOrder.Actor);
        hurt.Active = false;
        LevelTemplates.AddPicture(hurt, "Flash", "hit_burst", LevelOrder.Burst);
        // The player sits on the root because the drone's tracks start there: "Hurt/Flash" is
        // found as root, Hurt, Flash.
        root.Add(new PlayerSkeletalAnimationController(root.Add(new ClipPlayer(LevelClips.Drone))));
        return root;
    }

    private static SceneNode CreateGuard(string picture, string? clothes = null)
    {
        var root = new SceneNode(picture);
        // Carries the player for the body clips, while Muzzle hangs on the root. The recoil and
        // swing of Body therefore leave the muzzle flash in place.
        var figure = new SceneNode("Figure") { Parent = root };
        Dress(LevelTemplates.AddPicture(figure, "Body", picture, LevelOrder.Actor), clothes);
        // Order 2 against 5 for actors, so whoever still stands or flies is drawn over the one who
        // lies.
        var body = LevelTemplates.AddPicture(figure, "Fallen", FallenOf(picture), LevelOrder.Fallen);
        body.Active = false;
        LevelTemplates.AddPicture(body, "Blanket", "blanket", LevelOrder.Fallen);
        // Lies .48 ahead of the guard's middle, as his front is to the right at angle 0.
        var muzzle = new SceneNode("Muzzle") { Parent = root, Position = new Vector3(.48f, 0f, 0f), Active = false };
        LevelTemplates.AddPicture(muzzle, "Flash", "muzzle_flash", LevelOrder.Burst);
        root.Add(new EnemySkeletalAnimationController
        {
            SkeletalAnimation = figure.Add(new ClipPlayer(LevelClips.Guard)),
            MuzzleSkeletalAnimation = muzzle.Add(new ClipPlayer(LevelClips.Muzzle) { HidesAtEnd = true }),
        });
        return root;
    }

    /// <summary>
    /// Hangs the clothes under the body, so they turn, scale and vanish with it. Null leaves the
    /// body as it is.
    /// </summary>
    private static void Dress(SceneNode body, string? clothes)
    {
        if (clothes is not null)
        {
            LevelTemplates.AddPicture(body, "Clothes", clothes, LevelOrder.Actor);
        }
    }
}
