using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Draws every exhibit of the gallery to a PNG file of its name; "/" in a name makes folders.</summary>
internal static class GalleryPictures
{
    public static int Run(IGame game, Arguments arguments)
    {
        var folder = arguments.First("the folder to draw into");
        var only = arguments.Text("--only");
        var window = new Vector2(arguments.Number("--width", 1125f), arguments.Number("--height", 2436f));
        var failed = 0;
        Profile.Run(folder: null, () =>
        {
            game.Register();
            foreach (var exhibit in Gallery.All)
            {
                if (only is null || exhibit.Name.Contains(only, StringComparison.OrdinalIgnoreCase))
                {
                    failed += Draw(exhibit, window, folder) ? 0 : 1;
                }
            }
        });
        return failed == 0 ? 0 : 1;
    }

    private static bool Draw(Exhibit exhibit, Vector2 window, string folder)
    {
        // Each stands on a stage of its own, so that none can disturb the next, and looks the same each time.
        RandomSource.Shared.Seed(1);
        var stage = Stage.Current = new Stage();
        SceneObjectPool.Instance = new SceneObjectPool();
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
            StagePicture.Save(stage, Path.Combine(folder, exhibit.Name + ".png"));
            return true;
        }
        catch (Exception exception)
        {
            Console.Error.WriteLine($"{exhibit.Name}: {exception}");
            return false;
        }
        finally
        {
            stage.Quit();
        }
    }
}
