/*
 * Registers gallery scenes by name, each with a callback that fills the stage it is given. A
 * callback first sets up GalleryWorld, directly or through AddBoard, and only then adds objects,
 * because GalleryWorld's Add, TileAt and Grid are static and work on that shared world. Marks,
 * dead tiles and locks are put on the entities by hand, so a scene shows many states at once.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge.Camp;
using Quorvel.Shadeforge.Data;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>The camp and its parts, to look at.</summary>
public static class PresentationGallery
{
    private static readonly Vector2 wide = new(2000f, 2000f);

    public static void Register()
    {
        Gallery.Add("camp/first-view", stage =>
        {
            GalleryWorld.Create(stage, CampScene.MiddleOfLivingLand, 1.75f);
            GalleryWorld.AddCamp();
            var air = stage.Add("Air");
            air.Add(new Moonbeams());
            air.Add(new GroveAir());
        }, afterSeconds: 1f);
        Gallery.Add("camp/objects", stage => ShowObjects(stage, isDead: false), wide);
        Gallery.Add("camp/objects-dead", stage => ShowObjects(stage, isDead: true), wide);
        Gallery.Add("camp/marks", ShowMarks, wide, .35f);
        Gallery.Add("camp/land", ShowLand, wide, 1f);
        Gallery.Add("camp/effects", ShowEffects, wide, .2f);
    }

    /// <summary>
    /// Takes the objects from the config, so a new one with ObjectConfig and Prefab appears here
    /// without a change.
    /// </summary>
    private static void ShowObjects(Stage stage, bool isDead)
    {
        AddBoard(stage, 11, 12, 1.85f, isDead);
        var loose = 0;
        foreach (var config in Contexts.sharedInstance.config.GetGroup(ConfigMatcher.AllOf(ConfigMatcher.ObjectConfig, ConfigMatcher.Prefab)))
        {
            // Objects with a grid place all start from cell (0, 11), in the last of the 12 rows.
            // The others stand in a row below the board: loose gives them (0, -1), (1, -1) and so
            // on.
            var entity = config.hasGridObject
                ? GameServices.Entity.CreateCampObject(config.id.value, GalleryWorld.Grid.Presenter.GetWorldPosition(new Vector2Int(0, 11)))
                : GameServices.Entity.CreateCampObject(config.id.value, CampCell.CentreOf(new Vector2Int(loose++, -1)));
            (entity.isNewObject, entity.isDeadObject) = (false, isDead);
        }
    }

    private static void ShowMarks(Stage stage)
    {
        AddBoard(stage, 6, 6, 1f, isDead: false);
        // Made first, because the merge, the feed and the bubble below refer to it.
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
        GalleryWorld.Add("fruit_3", 3, 0).isCampDrop = true;
        var held = GalleryWorld.Add("lantern_4", 2, 0);
        held.isPickUp = true;
        held.AddHighlight(HighlightType.Interactable);
        var bubble = GameServices.Entity.CreateCampObject("bubble", GalleryWorld.Grid.Presenter.GetWorldPosition(new Vector2Int(5, 0)));
        // The bubble stores ids and not entities, so both objects must already have theirs.
        bubble.AddBubble([held.uniqueId.id, target.uniqueId.id]);
    }

    private static void ShowLand(Stage stage)
    {
        AddBoard(stage, 6, 6, 1f, isDead: false);
        for (var x = 0; x < 6; x++)
        {
            for (var y = 0; y < 6; y++)
            {
                var tile = GalleryWorld.TileAt(x, y);
                // Rows 4 and 5 are locked, with index 1 for x up to 3 and index 2 beyond, the same
                // indices as the two lands below. Rows 2 and 3 are dead, with a first value that
                // falls from 5 at x = 0 to 0 at x = 5. Rows 0 and 1 stay as AddBoard made them.
                if (y > 3)
                    tile.AddLockedTile(x > 3 ? 2 : 1);
                else if (y > 1)
                    tile.AddDeadTile(5 - x, 5);
            }
        }

        // A dead tile from the loop above, with 5 - 1 = 4 of 5.
        GalleryWorld.TileAt(1, 2).isTapped = true;
        AddLand(1, 1, 4).isUnlockable = false;
        AddLand(2, 4, 4).isUnlockable = true;
    }

    private static void ShowEffects(Stage stage)
    {
        AddBoard(stage, 6, 6, 1f, isDead: false);
        DistortionEffect.Play(CampCell.CentreOf(new Vector2Int(1, 2)));
        GameServices.VFX.Play("Prefabs/Effects/TileHealed", CampCell.CentreOf(new Vector2Int(3, 3)));
    }

    private static void AddBoard(Stage stage, int width, int height, float zoom, bool isDead)
    {
        // MiddleOf counts from the middle of the first cell, so that is added to get a place in
        // the world. For 6 by 6 cells it goes 2.5 steps along each axis.
        GalleryWorld.Create(stage, CampCell.CentreOf(Vector2Int.Zero) + CampCell.MiddleOf(width, height), zoom);
        GalleryWorld.AddBoard(new Vector2Int(width, height), isDead);
    }

    private static GameEntity AddLand(int index, int x, int y)
    {
        var land = GalleryWorld.Context.CreateEntity();
        land.AddLockedLand(index);
        land.AddPosition(new Vector3(CampCell.CentreOf(new Vector2Int(x, y)), 0f));
        land.AddPrefab("Prefabs/LockedLand");
        return land;
    }
}
