/*
 * Registers pictures of a level: the whole plan, guards in their moods, crowds, the winter skin
 * and the map sign. Each set-up makes a GalleryWorld; all but the sign then add a board before
 * anything else, because At turns cells into world points through the level grid that the board
 * creates. Boards come from rows of characters, which AddCell turns into floor and obstacles.
 * States such as warning or search are put on the guards directly.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A level and its parts, to look at.</summary>
internal static class LevelGallery
{
    /// <summary>Drawn like the plans of the maps: top row first.</summary>
    private static readonly string[] plan =
    [
        "#hh#L#hh#",
        ".........",
        ".........",
        "..CCCCC..",
        "..ChhhC..",
        "..ChLhC..",
        "..ChhhC..",
        "..CCCCC..",
        ".........",
        ".........",
        ":#::c::#:",
        "::::c::::",
        "#V:::::V#",
        "###:::###",
    ];

    public static void Register()
    {
        Gallery.Add("level/whole", ShowWhole, afterSeconds: 1.3f);
        // The same scene on a 16:9 canvas of 3552 by 1998 units, where the other takes the shape
        // of the window.
        Gallery.Add("level/wide", ShowWhole, new Vector2(1920f * 1.85f, 1080f * 1.85f), 1.3f);
        Gallery.Add("level/moods", ShowMoods, new Vector2(2000f, 1400f), .2f);
        Gallery.Add("level/crowd", ShowCrowd, new Vector2(2000f, 1000f), 1f);
        Gallery.Add("level/winter", ShowWinter, afterSeconds: .5f);
        Gallery.Add("level/sign", ShowSign, new Vector2(600f, 400f));
    }

    private static void ShowWhole(Stage stage)
    {
        GalleryWorld.Create(stage, Vector2.Zero, 1f);
        AddBoard(plan);
        var drone = AddDrone(3, 4);
        drone.AddPathInfo(1f, 0f, [0f, 1f], 1);
        // The path begins at the drone's own position, so that the line starts where it stands.
        drone.AddFollowPath(At(0, 11), [drone.position.value.Flat(), At(1, 6), At(0, 9)], false);
        GalleryWorld.Context.CreateEntity().AddPrefab("Prefabs/LineRenderer");
        AddGuard("standard_enemy", 4, 11, 180f);
        AddGuard("shield_enemy", 0, 9, 90f);
        AddGuard("standard_enemy", 7, 7, -90f).AddWarning(9f);
        AddGuard("radio_enemy", 8, 11, 270f).AddEnemySearchState(9f);
        GameServices.Entity.CreateDeadEnemy("standard_enemy", At(5, 4), 30f, Constants.Level.DEFAULT_ENEMY_SKIN);
        AddFind("drop_repair", 6, 12);
        AddFind("drop_oil", 8, 4);
        AddFind("drop_coin", 2, 5);
        GameServices.Entity.CreateKey(At(7, 5));
        // The position is replaced by its own value after .1 seconds. The drone does not move, so
        // the only effect is what a replaced component sets off.
        stage.Tweens.Call(.1f, () => drone.ReplacePosition(drone.position.value));
    }

    private static void ShowMoods(Stage stage)
    {
        GalleryWorld.Create(stage, new Vector2(0f, .2f), .55f);
        // Nine rows of thirteen plain floor cells; with no signs on it, the only wall is the ring
        // around the board.
        AddBoard([.. Enumerable.Repeat(new string('.', 13), 9)]);
        AddDrone(6, 4);

        // The nearer Moth is to being seen, the warmer is the light.
        AddGuard("standard_enemy", 1, 6, 90f);
        AddGuard("standard_enemy", 2, 4, 10f);
        AddGuard("standard_enemy", 3, 2, 80f);
        AddGuard("standard_enemy", 9, 6, 214f);
        AddGuard("radio_enemy", 10, 4, 180f).isEnemyAttackState = true;
        AddGuard("healer_enemy", 11, 1, 90f).AddEnemySearchState(9f);
        AddGuard("shield_enemy", 11, 7, 0f).AddWarning(9f);
        AddGuard("standard_enemy", 6, 1, 240f).isEnemyTutorialIdleState = true;
    }

    /// <summary>Guards in the very same place, or nearly, as after an alarm.</summary>
    private static void ShowCrowd(Stage stage)
    {
        GalleryWorld.Create(stage, new Vector2(0f, .2f), .3f);
        AddBoard([.. Enumerable.Repeat(new string('.', 9), 3)]);
        AddDrone(4, 0);
        string[][] crowds = [["standard_enemy", "shield_enemy"], ["standard_enemy", "standard_enemy", "radio_enemy"], ["healer_enemy", "shield_enemy"]];
        for (var i = 0; i < crowds.Length; i++)
        {
            foreach (var kind in crowds[i])
            {
                // The crowds stand at x = 1, 4 and 7, the middle of each third of the nine
                // columns. All guards of a crowd share cell and angle, so they overlap fully.
                AddGuard(kind, 1 + (3 * i), 1, 70f).AddEnemySearchState(9f);
            }
        }
    }

    /// <summary>The looks that only the console chooses.</summary>
    private static void ShowWinter(Stage stage)
    {
        // The skin has to be handed to the board, the drone and each guard; one left out would get
        // null, as in the other pictures.
        const string skin = LevelSkinTemplates.Winter;
        GalleryWorld.Create(stage, Vector2.Zero, 1f);
        AddBoard(plan, skin);
        AddDrone(3, 4, skin);
        AddGuard("standard_enemy", 1, 7, 180f, skin);
        AddGuard("shield_enemy", 0, 9, 90f, skin);
        AddGuard("healer_enemy", 7, 7, -90f, skin);
        AddGuard("radio_enemy", 8, 11, 270f, skin);
    }

    /// <summary>
    /// There is no board here, so At and the helpers that use it would fail on the missing grid.
    /// </summary>
    private static void ShowSign(Stage stage)
    {
        GalleryWorld.Create(stage, Vector2.Zero, .5f);
        GalleryWorld.Context.CreateEntity().AddPrefab("Prefabs/MapLevel");
    }

    private static GameEntity AddDrone(int x, int y, string? skin = null)
    {
        // The player context is new with each world and has no entity yet, so one is made and
        // filled before the drone.
        PlayerDefaults.Complete(Contexts.sharedInstance.player.CreateEntity());
        var drone = GameServices.Entity.CreatePlayer(skin, new Vector2Int(x, y), 115f);
        drone.ReplaceDroneShield(2f);
        return drone;
    }

    private static GameEntity AddGuard(string kind, int x, int y, float angle, string? skin = null) =>
        GameServices.Entity.CreateEnemy(kind, new Vector3(At(x, y), 0f), skin, angle, isTutorialLevel: false);

    /// <summary>
    /// The end point is the place where the item is created, so its animation leads nowhere else.
    /// </summary>
    private static void AddFind(string id, int x, int y) =>
        GameServices.Entity.CreateDropItem(At(x, y), id).AddAnimationEndPoint(new Vector3(At(x, y), 0f));

    private static Vector2 At(int x, int y) => GalleryWorld.Context.levelGridEntity!.grid.grid.Presenter.GetWorldPosition(new Vector2Int(x, y));

    /// <summary>
    /// The width is that of the first row, so all rows must be as long: a shorter one makes SignAt
    /// throw, and a longer one is cut off.
    /// </summary>
    private static void AddBoard(string[] rows, string? skin = null)
    {
        var size = new Vector2Int(rows[0].Length, rows.Length);
        GameServices.Entity.CreateLevelGrid(size);
        GameServices.Entity.CreateBackground(Vector2.Zero, new Vector2(size.X + 3, size.Y + 3));
        // Runs one cell past each edge to build a ring of wall. The plan of 9 by 14 gives 11 by 16
        // cells.
        for (var y = -1; y <= size.Y; y++)
        {
            for (var x = -1; x <= size.X; x++)
            {
                AddCell(rows, new Vector2Int(x, y), skin);
            }
        }
    }

    /// <summary>
    /// Rows are drawn top first while Y grows upwards, so SignAt turns them over: (4, 13) reads the
    /// 'L' of the first row, and (4, 0) the ':' in the middle of the last.
    /// </summary>
    private static void AddCell(string[] rows, Vector2Int cell, string? skin)
    {
        var (sign, isInside) = (SignAt(rows, cell), GridHelper.IsInBounds(new Vector2Int(rows[0].Length, rows.Length), cell));
        if (isInside)
        {
            // Floor lies under obstacles too, but not under the ring. The two tiles alternate by
            // parity: a '.' at (2, 3) has the odd sum 5 and becomes "floor_2".
            GameServices.Entity.CreateLevelTile((sign == ':' ? "floor_slate_" : "floor_") + (1 + ((cell.X + cell.Y) & 1)), cell, skin);
        }

        // Signs not listed, such as '.' and ':', put nothing on the floor.
        var block = sign switch
        {
            '#' => "Box1", 'L' => "box_lamp", 'V' => "box_vine", 'c' => "crate_1", 'C' => "crate_2", 'h' => "hedge", _ => null,
        };
        if (block is not null)
        {
            // One flag for each step of LevelBuilder.Around, true where the neighbour has the same
            // sign. As all outside the plan reads as '#', walls at its edge join the ring, while a
            // hedge there does not.
            GameServices.Entity.CreateLevelObstacle(block, cell, skin, isInside)
                .AddLevelTile(Array.ConvertAll(LevelBuilder.Around, step => SignAt(rows, cell + step) == sign));
        }
    }

    /// <summary>Around the plan there is wall.</summary>
    private static char SignAt(string[] rows, Vector2Int cell) =>
        GridHelper.IsInBounds(new Vector2Int(rows[0].Length, rows.Length), cell) ? rows[rows.Length - 1 - cell.Y][cell.X] : '#';
}
