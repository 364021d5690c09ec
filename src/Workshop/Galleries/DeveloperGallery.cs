/*
 * Registers pictures of the console, the debug panel and the log prompt over a real game, not a
 * GalleryWorld. Each set-up calls Start first, because the tools it then opens are made by the
 * running game.
 */
using Quorvel.Engine;
using Quorvel.Engine.Audio;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The tools as they stand over a running game.</summary>
internal static class DeveloperGallery
{
    public static void Register()
    {
        Gallery.Add("developer/console", stage =>
        {
            Start(stage);
            Terminal.Instance.Toggle();
            // Lines are executed as written, 'spwan' and 'spawnm' included, so correcting a
            // spelling changes what the console is given.
            foreach (var line in (string[])["add_currency gem 50", "spawn tree_4", "spwan tree_4", "add_currency gems 5", "help timescale", "active_panels", "spawnm tree_1"])
            {
                Terminal.Instance.Execute(line);
            }

            StagePicture.Play(stage, .1f);
            stage.Keyboard.Type("tutor");
            stage.Keyboard.Press(Key.Up);
            stage.Keyboard.Press(Key.Up);
        });
        Gallery.Add("developer/panel", stage =>
        {
            Start(stage);
            DebugPanel.Create(DebugPanelOptions.Current).Show();
        });
        Gallery.Add("developer/prompt", stage =>
        {
            Start(stage);
            // Throws if the game has not put this object below the root, so Start must come first.
            stage.Root.GetInChildren<LogSnapshotSceneObject>()!.Show();
        }, afterSeconds: .1f);
    }

    /// <summary>
    /// Four seconds are played before the tool opens, with no sound and no window.
    /// </summary>
    private static void Start(Stage stage)
    {
        new ShadeforgeGame { HasDeveloperTools = true }.Start(new GameHost { Stage = stage, Sound = new SilentSoundPlayer(), IsHeadless = true });
        StagePicture.Play(stage, 4f);
    }
}
