/*
 * Registers the pictures of the camp: whole camps, boards with one kind of thing to compare, and
 * the galleries for levels, outposts, sheets and motion. Each Show method first creates a world
 * through GalleryWorld, directly or by AddBoard, and then fills it with entities, because
 * GalleryWorld.Context and GalleryWorld.Grid are shared state that the later steps read. Time is
 * not played here; how long a scene runs before its picture is the afterSeconds given to
 * Gallery.Add.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The camp and its parts, to look at.</summary>
public static class PresentationGallery
{
    /// <summary>
    /// Size of the pictures that show a board; the two views of a whole camp are registered without
    /// a size.
    /// </summary>
    private static readonly Vector2 wide = new(2000f, 2000f);

    public static void Register()
    {
        Gallery.Add("camp/first-view", stage =>
        {
            GalleryWorld.Create(stage, CampScene.MiddleOfLivingLand, 1.75f);
            GalleryWorld.AddCamp();
            AddAir(stage);
        }, afterSeconds: 1f);
        Gallery.Add("camp/grown", ShowGrown, afterSeconds: 1f);
        Gallery.Add("camp/objects", stage => ShowObjects(stage, isDead: false), wide);
        Gallery.Add("camp/objects-dead", stage => ShowObjects(stage, isDead: true), wide);
        Gallery.Add("camp/marks", ShowMarks, wide, .35f);
        Gallery.Add("camp/land", ShowLand, wide, 1f);
        LevelGallery.Register();
        OutpostGallery.Register();
        SheetGallery.Register();
        MotionGallery.Register();
        Gallery.Add("camp/effects", ShowEffects, wide, .2f);
    }

    /// <summary>A camp after some weeks of play.</summary>
    private static void ShowGrown(Stage stage)
    {
        // The view is moved up by one unit from the middle that the first view uses, and the
        // smaller zoom value differs from its 1.75 as well.
        GalleryWorld.Create(stage, CampScene.MiddleOfLivingLand + new Vector2(0f, 1f), 1.2f);
        GalleryWorld.AddCamp();
        foreach (var entity in GalleryWorld.Context.GetGroup(GameMatcher.CampObject))
        {
            // The object is lifted off the board while its entity still exists; after Destroy
            // there would be nothing left to hand to CampBoard.
            CampBoard.Lift(entity);
            entity.Destroy();
        }

        foreach (var tile in GalleryWorld.Context.GetGroup(GameMatcher.DeadTile))
        {
            // The limit is a world position, not a cell. Tiles at 22 or above stay dead, so the
            // grown camp still has land to heal.
            if (tile.position.value.Y < 22f)
            {
                tile.RemoveDeadTile();
            }
        }

        string[] grown =
        [
            "burrow", "press", "tree_5", "tree_4", "tree_3", "tree_3", "chest", "wishing_well", "lantern_5", "juice_bottle", "fruit_2", "coin_pile", "minion_egg",
            "tree_2", "moss", "hive_4", "gem_stone", "tree_1", "lantern_3", "fruit_1", "tree_5", "candle_3", "bush", "statue", "moon_basin", "rock",
        ];
        for (var i = 0; i < grown.Length; i++)
        {
            // Columns run from 14 to 20 and rows from 2 to 9. As 7 and 8 share no factor, a pair
            // comes back only after 56 steps, so the 26 names ask for 26 different cells. For i =
            // 3 the cell is (16, 9); for i = 10 it is (16, 4), the same column but another row.
            GameServices.Entity.CreateCampObject(grown[i], GalleryWorld.Grid.Presenter.GetWorldPosition(new Vector2Int(14 + (i * 3 % 7), 2 + (i * 5 % 8)))).isNewObject = false;
        }

        for (var i = 0; i < 7; i++)
        {
            var place = GalleryWorld.Grid.Presenter.GetWorldPosition(new Vector2Int(14 + (i * 5 % 6), 3 + i)) + new Vector2(.6f, .5f);
            // The test for 2 comes first: i = 2 and 5 give hogs, then 0, 4 and 6 give minion_1,
            // and 1 and 3 give minion_2. The added offset moves them away from the plain position
            // of the cell.
            GameServices.Entity.CreateCampObject(i % 3 == 2 ? "hog_1" : i % 2 == 0 ? "minion_1" : "minion_2", place).isNewObject = false;
        }

        AddAir(stage);
    }

    private static void AddAir(Stage stage)
    {
        var air = stage.Add("Air");
        air.Add(new SkyLanterns());
        air.Add(new Moonbeams());
        air.Add(new GroveAir());
    }

    private static void ShowObjects(Stage stage, bool isDead)
    {
        AddBoard(stage, 11, 12, 1.85f);
        var loose = 0;
        foreach (var config in Contexts.sharedInstance.config.GetGroup(ConfigMatcher.AllOf(ConfigMatcher.ObjectConfig, ConfigMatcher.Prefab)))
        {
            // Things with a grid object are all requested at the one cell (0, 11), so spreading
            // them over the board is left to CreateCampObject. The others line up in row -1,
            // outside the board, and loose counts only these.
            var entity = config.hasGridObject
                ? GameServices.Entity.CreateCampObject(config.id.value, GalleryWorld.Grid.Presenter.GetWorldPosition(new Vector2Int(0, 11)))
                : GameServices.Entity.CreateCampObject(config.id.value, CampCell.CentreOf(new Vector2Int(loose++, -1)));
            (entity.isNewObject, entity.isDeadObject) = (false, isDead);
        }

        // Nothing would have been put on ground that was dead before.
        foreach (var tile in isDead ? GalleryWorld.Context.GetGroup(GameMatcher.Tile).ToArray() : [])
        {
            tile.AddDeadTile(1, 1);
        }
    }

    private static void ShowMarks(Stage stage)
    {
        AddBoard(stage, 6, 6, 1f);
        // Made first because others point to it: the merge mark at (1, 4), the feed mark at (1, 2)
        // and the bubble at the end, which takes unique ids and not entities.
        var target = GalleryWorld.Add("tree_3", 2, 4);
        GalleryWorld.Add("tree_3", 1, 4).AddPossibleMerge(target);
        GalleryWorld.Add("tree_3", 0, 4).AddHighlight(HighlightType.Normal);
        target.AddHighlight(HighlightType.Interactable);
        GalleryWorld.Add("press", 4, 4).AddHighlight(HighlightType.Interactable);
        GalleryWorld.Add("burrow", 4, 2).AddHighlight(HighlightType.Interactable);
        GalleryWorld.Add("tree_4", 0, 2).isHarvestHighlight = true;
        GalleryWorld.Add("press", 1, 2).AddPossibleFeed(target);
        GalleryWorld.Add("chest", 3, 2).ReplaceTapAnimation(0f, 2f);
        GalleryWorld.Add("tree_2", 0, 0).isPossibleSwap = true;
        GalleryWorld.Add("bush", 1, 0).AddActionSequenceCounter(3, 5);
        GalleryWorld.Add("bramble", 4, 0);
        GalleryWorld.Add("fruit_3", 3, 0).isCampDrop = true;
        var held = GalleryWorld.Add("lantern_4", 2, 0);
        held.isPickUp = true;
        held.AddHighlight(HighlightType.Interactable);
        var bubble = GameServices.Entity.CreateCampObject("bubble", GalleryWorld.Grid.Presenter.GetWorldPosition(new Vector2Int(5, 0)));
        bubble.AddBubble([held.uniqueId.id, target.uniqueId.id]);
    }

    private static void ShowLand(Stage stage)
    {
        AddBoard(stage, 6, 6, 1f);
        for (var x = 0; x < 6; x++)
        {
            for (var y = 0; y < 6; y++)
            {
                var tile = GalleryWorld.TileAt(x, y);
                if (y > 3)
                {
                    // The number here has to match the index of a land added below: columns 0 to 3
                    // belong to land 1, columns 4 and 5 to land 2.
                    tile.AddLockedTile(x > 3 ? 2 : 1);
                }
                else if (y > 1)
                {
                    // Rows 2 and 3 show the whole range from left to right: x = 0 gives 5 of 5, x
                    // = 5 gives 0 of 5. Rows 0 and 1 get nothing and stay living ground.
                    tile.AddDeadTile(5 - x, 5);
                }
            }
        }

        GalleryWorld.TileAt(1, 2).isTapped = true;
        AddLand(1, 1, 4).isUnlockable = false;
        AddLand(2, 4, 4).isUnlockable = true;
    }

    private static void ShowEffects(Stage stage)
    {
        AddBoard(stage, 6, 6, 1f);
        string[] merged = ["tree_1", "wax_1", "fruit_1", "gem_stone", "coin", "minion_1", "hive_1"];
        for (var i = 0; i < merged.Length; i++)
        {
            // Whole-number division puts four bursts in row 0 and the other three in row 2. For i
            // = 5 that is column 1, row 2.
            GameServices.VFX.Play(MergeBursts.PathFor(merged[i]), CampCell.CentreOf(new Vector2Int(i % 4, i / 4 * 2)));
        }

        var light = SceneObjectPool.Instance.GetObject(Constants.ResourceKey.DISTORTION_EFFECT);
        // The object comes from a pool, so it is given its parent and place and switched on before
        // its animation starts.
        light.Parent = stage.Root;
        light.Position = new Vector3(CampCell.CentreOf(new Vector2Int(3, 1)), 0f);
        light.Active = true;
        light.Get<DistortionEffect>()!.StartAnimation();
        GameServices.VFX.Play("Prefabs/Effects/TileHealed", CampCell.CentreOf(new Vector2Int(3, 3)));
    }

    private static void AddBoard(Stage stage, int width, int height, float zoom)
    {
        // The world has to exist before the board is added to it. The view is aimed at the middle
        // of the board, measured from the centre of cell (0, 0).
        GalleryWorld.Create(stage, CampCell.CentreOf(Vector2Int.Zero) + CampCell.MiddleOf(width, height), zoom);
        GalleryWorld.AddBoard(new Vector2Int(width, height));
    }

    private static GameEntity AddLand(int index, int x, int y)
    {
        // Built by hand from its components. It is returned because the caller still has to say
        // whether the land can be unlocked.
        var land = GalleryWorld.Context.CreateEntity();
        land.AddLockedLand(index);
        land.AddPosition(new Vector3(CampCell.CentreOf(new Vector2Int(x, y)), 0f));
        land.AddPrefab("Prefabs/LockedLand");
        return land;
    }
}
