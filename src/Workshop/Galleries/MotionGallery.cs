/*
 * Registers three pictures in which a routine changes the board while the stage plays. Show makes
 * the world and a board of six by six, then starts the routine, which needs the tiles to be there.
 * The seconds given at registration decide which moment is caught, so they and the waits inside a
 * routine have to be changed together.
 */
using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Things that happen on the board, each caught in the middle of its movement.</summary>
internal static class MotionGallery
{
    private static readonly Vector2 size = new(1500f, 1500f);

    public static void Register()
    {
        Gallery.Add("motion/land", stage => Show(stage, OpenLand), size, 1f);
        // Caught at .65 seconds, about .35 after the wait in Arrive is over.
        Gallery.Add("motion/arrivals", stage => Show(stage, Arrive), size, .65f);
        Gallery.Add("motion/travellers", stage => Show(stage, Travel), size, 1f);
    }

    private static void Show(Stage stage, Func<IEnumerator> happening)
    {
        GalleryWorld.Create(stage, CampCell.CentreOf(Vector2Int.Zero) + CampCell.MiddleOf(6, 6), .85f);
        GalleryWorld.AddBoard(new Vector2Int(6, 6));
        stage.Routines.Start(happening());
    }

    /// <summary>Fog parts over half of the land, and dead ground turns green.</summary>
    private static IEnumerator OpenLand()
    {
        // i counts cells row by row, so 20 is (2, 3). Row 0 stays plain, rows 1 and 2 become dead,
        // and rows 3 to 5 get fog.
        for (var i = 0; i < 36; i++)
        {
            var tile = GalleryWorld.TileAt(i % 6, i / 6);
            if (i >= 18)
            {
                tile.AddLockedTile(1);
            }
            else if (i >= 6)
            {
                tile.AddDeadTile(1, 1);
            }
        }

        // Both things stand on dead rows, so their grey state fits the ground.
        GalleryWorld.Add("tree_4", 2, 2).isDeadObject = true;
        GalleryWorld.Add("chest", 4, 1).isDeadObject = true;
        var land = GalleryWorld.Context.CreateEntity();
        land.AddLockedLand(1);
        land.AddPosition(new Vector3(CampCell.CentreOf(new Vector2Int(2, 4)), 0f));
        // Gives the systems time to show the closed land; without it, the components would come
        // and go before a step had seen them.
        yield return Wait.Seconds(.2f);
        // The bounds must repeat those of the first loop, so that each tile loses the very
        // component it was given.
        for (var i = 6; i < 36; i++)
        {
            var tile = GalleryWorld.TileAt(i % 6, i / 6);
            if (i >= 18)
            {
                tile.RemoveLockedTile();
            }
            else
            {
                tile.RemoveDeadTile();
            }
        }

        foreach (var thing in GalleryWorld.Context.GetGroup(GameMatcher.CampObject))
        {
            thing.isDeadObject = false;
        }
    }

    /// <summary>New things pop up, fall out of a portal, and are let go by the player.</summary>
    private static IEnumerator Arrive()
    {
        var held = GalleryWorld.Add("burrow", 1, 3);
        held.isPickUp = true;
        yield return Wait.Seconds(.3f);
        held.isPickUp = false;
        // Made without GalleryWorld.Add, which would clear isNewObject and with it the arrival.
        GameServices.Entity.CreateCampObject("tree_5", new Vector2Int(1, 1));
        GameServices.Entity.CreateCampObject("press", new Vector2Int(3, 0));
        GalleryWorld.Add("fruit_3", 0, 0).isCampDrop = true;
    }

    /// <summary>Crew walks and flies, and orbs leave light behind.</summary>
    private static IEnumerator Travel()
    {
        string[] ids = ["minion_1", "minion_2", "hog_1", "bat_1", "light_orb_1", "light_orb_4"];
        // These are given world points, not cells: one traveller at the start of each of the six
        // rows.
        var travellers = ids.Select((id, i) => GameServices.Entity.CreateCampObject(id, CampCell.CentreOf(new Vector2Int(0, i)))).ToArray();
        // The way grows by step, not by time, and takes about 143 steps, so a different step rate
        // moves the travellers to another place in the picture.
        for (var way = 0f; way < 5f; way += .035f)
        {
            for (var i = 0; i < travellers.Length; i++)
            {
                // Reckoned from the start cell each time, so no error adds up and any move made by
                // a system is overwritten.
                travellers[i].ReplacePosition(new Vector3(CampCell.CentreOf(new Vector2Int(0, i)) + (CampCell.AlongX * way), 0f));
            }

            yield return null;
        }
    }
}
