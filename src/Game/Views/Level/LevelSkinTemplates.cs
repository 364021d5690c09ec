using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The usual looks of drone, guards, floors and blocks. Floors and blocks are named like their pictures.</summary>
internal static class LevelSkinTemplates
{
    private const string LevelSkin = Constants.Level.LEVEL_SKIN_FOLDER + Constants.Level.DEFAULT_LEVEL_SKIN;
    private const string EnemySkin = Constants.Level.ENEMY_SKIN_FOLDER + Constants.Level.DEFAULT_ENEMY_SKIN;

    private static readonly string[] floors = ["floor_1", "floor_2", "floor_3", "floor_slate_1", "floor_slate_2"];
    private static readonly string[] blocks = ["box_lamp", "box_vine", "crate_1", "crate_2", "stone", "hedge"];

    public static void Register()
    {
        foreach (var floor in floors)
        {
            Templates.Add($"{LevelSkin}/Tiles/{floor}", () => CreateFloor(floor));
        }

        foreach (var block in blocks)
        {
            Templates.Add($"{LevelSkin}/Obstacles/{block}", () => CreateBlock(block));
        }

        // The border of every level asks for it by this name.
        Templates.Add($"{LevelSkin}/Obstacles/Box1", static () => CreateBlock("box_1"));
        Templates.Add(Constants.Level.PLAYER_SKIN_FOLDER + Constants.Level.DEFAULT_PLAYER_SKIN, CreateDrone);
        foreach (var guard in Looks.On(Looks.Guards))
        {
            Templates.Add($"{EnemySkin}/{guard}", () => CreateGuard(guard, Looks.Of(guard).Fallen!));
        }
    }

    private static SceneNode CreateFloor(string picture)
    {
        var root = new SceneNode(picture);
        root.Add(new StillView(root.Add(new SpriteRenderer("Level@" + picture) { Layer = DrawLayer.Ground, Order = GroundOrder.Living })));
        return root;
    }

    /// <summary>All edges lie below all blocks, so that only the outline of a group remains.</summary>
    private static SceneNode CreateBlock(string picture)
    {
        var root = new SceneNode(picture);
        var edge = root.Add(new SpriteRenderer("Level@block_edge"));
        root.Add(new StillView(edge, root.Add(new SpriteRenderer("Level@" + picture) { Order = 1 })));
        return root;
    }

    private static SceneNode CreateDrone()
    {
        var root = new SceneNode("Drone");
        LevelTemplates.AddPicture(root, "Body", "drone", LevelOrder.Actor);
        var hurt = LevelTemplates.AddPicture(root, "Hurt", "drone_damaged", LevelOrder.Actor);
        hurt.Active = false;
        LevelTemplates.AddPicture(hurt, "Flash", "hit_burst", LevelOrder.Burst);
        root.Add(new PlayerSkeletalAnimationController(root.Add(new ClipPlayer(LevelClips.Drone))));
        return root;
    }

    private static SceneNode CreateGuard(string picture, string fallen)
    {
        var root = new SceneNode(picture);
        var figure = new SceneNode("Figure") { Parent = root };
        LevelTemplates.AddPicture(figure, "Body", picture, LevelOrder.Actor);
        var body = LevelTemplates.AddPicture(figure, "Fallen", fallen, LevelOrder.Fallen);
        body.Active = false;
        LevelTemplates.AddPicture(body, "Blanket", "blanket", LevelOrder.Fallen);
        var muzzle = new SceneNode("Muzzle") { Parent = root, Position = new Vector3(.48f, 0f, 0f), Active = false };
        LevelTemplates.AddPicture(muzzle, "Flash", "muzzle_flash", LevelOrder.Burst);
        root.Add(new EnemySkeletalAnimationController
        {
            SkeletalAnimation = figure.Add(new ClipPlayer(LevelClips.Guard)),
            MuzzleSkeletalAnimation = muzzle.Add(new ClipPlayer(LevelClips.Muzzle) { HidesAtEnd = true }),
        });
        return root;
    }
}
