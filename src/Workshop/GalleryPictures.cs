/*
 * Turns each registered exhibit, or those whose name contains --only, into a PNG file. Run
 * registers them and calls Draw for one after the other, since Stage.Current, the object pool and
 * the random source are shared by the whole program. Only Save runs on other threads, and Run
 * waits for these tasks before it gives the exit code.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>Draws every exhibit of the gallery to a PNG file of its name; "/" in a name makes folders.</summary>
internal static class GalleryPictures
{
    public static int Run(ShadeforgeGame game, Arguments arguments)
    {
        var folder = arguments.First("the folder to draw into");
        var only = arguments.Text("--only");
        var window = new Vector2(arguments.Number("--width", 1125f), arguments.Number("--height", 2436f));
        var pictures = new List<Task<bool>>();
        Profile.Run(folder: null, () =>
        {
            game.Register();
            RegisterExhibits();
            foreach (var exhibit in Gallery.All)
            {
                if (only is null || exhibit.Name.Contains(only, StringComparison.OrdinalIgnoreCase))
                {
                    pictures.Add(Draw(exhibit, window, folder));
                }
            }
        });
        // One failed picture makes the exit code 1. With no picture at all, All holds and the code
        // is 0.
        return Task.WhenAll(pictures).GetAwaiter().GetResult().All(static isDrawn => isDrawn) ? 0 : 1;
    }

    private static void RegisterExhibits()
    {
        UiGallery.Register();
        ComplianceGallery.Register();
        ScreenGallery.Register();
        PresentationGallery.Register();
        ContextUIGallery.Register();
        WidgetGallery.Register();
        DeveloperGallery.Register();
    }

    /// <summary>The file is written while the next one is drawn.</summary>
    private static Task<bool> Draw(Exhibit exhibit, Vector2 window, string folder)
    {
        // Each stands on a stage of its own, so that none can disturb the next, and looks the same each time.
        RandomSource.Shared.Seed(1);
        var stage = Stage.Current = new Stage();
        SceneObjectPool.Instance = new SceneObjectPool();
        // An exhibit that names a size gets just that frame; the others fill the window from the
        // arguments.
        if (exhibit.Size is { } size)
        {
            stage.Display.Frame((int)size.X, (int)size.Y);
        }
        else
        {
            stage.Display.Resize((int)window.X, (int)window.Y);
        }

        try
        {
            exhibit.SetUp(stage);
            StagePicture.Play(stage, exhibit.AfterSeconds);
            var picture = StagePicture.Draw(stage);
            // The finally block quits the stage while this task may still be writing, so Save must
            // get along with the finished picture and never touch the stage.
            return Task.Run(() => Save(picture, exhibit.Name, folder));
        }
        catch (Exception exception)
        {
            // A failing exhibit counts as not drawn, and the loop goes on to the next.
            Console.Error.WriteLine($"{exhibit.Name}: {exception}");
            return Task.FromResult(false);
        }
        finally
        {
            stage.Quit();
        }
    }

    private static bool Save(SKImage picture, string name, string folder)
    {
        // The task owns the picture and disposes it, whether or not the file could be written.
        using (picture)
        {
            try
            {
                StagePicture.Save(picture, Path.Combine(folder, name + ".png"));
                return true;
            }
            catch (StartException exception)
            {
                Console.Error.WriteLine($"{name}: {exception.Message}");
                return false;
            }
        }
    }
}
