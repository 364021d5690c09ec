/*
 * Adds one exhibit to the gallery, a small camp with widgets drawn over it. Register only hands
 * Show over; Show runs later with a stage, builds the world first, and then lays a canvas with
 * nine previews and an info panel on that stage.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Widgets that wait for a screen.</summary>
internal static class WidgetGallery
{
    public static void Register() => Gallery.Add("widgets", Show, new Vector2(1125f, 1300f), .5f);

    private static void Show(Stage stage)
    {
        GalleryWorld.Create(stage, CampCell.CentreOf(Vector2Int.Zero) + CampCell.MiddleOf(2, 2), 1.7f);
        GalleryWorld.AddBoard(new Vector2Int(2, 2));
        GalleryWorld.Add("fruit_3", 0, 0).AddSelectedCampObject(false);

        var root = UiGallery.CreateCanvas(stage);
        ObjectPreview[] looks =
        [
            new(), new() { overrideSettings = true, quality = ObjectPreviewerSettings.Quality.Quarter }, new() { blur = true },
        ];
        string[] things = ["tree_4", "lantern_4", "burrow"];
        for (var i = 0; i < 9; i++)
        {
            // Column is i % 3 and row is i / 3: i = 5 comes to column 2, row 1, at 760, -340.
            var well = Kit.Ground(root, new WellPart(), 300f, 260f).At(Corner.TopLeft, 60f + (i % 3 * 350f), -50f - (i / 3 * 290f));
            var look = looks[i / 3];
            // One look serves a row of three, so each well gets a new preview with the settings
            // copied.
            well.AddRect("Preview", 260f, 220f)
                .Add(new ObjectPreview { blur = look.blur, overrideSettings = look.overrideSettings, quality = look.quality })
                .SetObjectId(things[i % 3]);
        }

        var info = ObjectInfoLayout.Create(root);
        info.Place().At(Corner.Bottom, 0f, 40f);
        info.OnAppear(null!);
    }
}
