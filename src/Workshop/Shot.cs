/*
 * Draws one picture of the running game, without a window or sound. Run reads the arguments first,
 * then sizes the stage, starts the game on it, plays for the wanted seconds and saves the picture.
 */
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Plays the game without a window for a while and draws what a player would see.</summary>
internal static class Shot
{
    public static int Run(ShadeforgeGame game, Arguments arguments)
    {
        var file = arguments.First("the PNG file to write");
        var seconds = arguments.Number("--after", 0f);
        var width = (int)arguments.Number("--width", 1125f);
        var height = (int)arguments.Number("--height", 2436f);
        Profile.Run(arguments.Text("--profile"), () =>
        {
            var stage = Stage.Current;
            stage.Display.Resize(width, height);
            game.Register();
            try
            {
                game.Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
                StagePicture.Play(stage, seconds);
                StagePicture.Save(stage, file);
            }
            finally
            {
                // Quits the stage also when the start or the drawing fails; the exception still
                // leaves the callback.
                stage.Quit();
            }
        });
        return 0;
    }
}
