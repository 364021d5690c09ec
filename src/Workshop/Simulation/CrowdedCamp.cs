/*
 * Opens all locked land, heals the ground, then sets things on empty cells and a crowd of minions
 * around the middle of the view. Fill works on the shared game context, and Play runs the
 * simulation between its stages, so that each stage finds what the one before brought about. The
 * stage must already hold a game with a camera.
 */
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The heaviest camp there can be: all land open and alive, something on every cell, and a crowd of minions.</summary>
public static class CrowdedCamp
{
    private const int Crowd = 60;
    private const float SecondsToEnter = 5f;

    private static readonly string[] things = ["tree_3", "bush", "lantern_2", "fruit_1", "rock", "tree_5", "coin", "hive_3"];

    /// <param name="most">So many things at the most.</param>
    public static void Fill(Stage stage, int most = int.MaxValue)
    {
        Play(stage);
        var game = Contexts.sharedInstance.game;
        foreach (var land in game.GetGroup(GameMatcher.LockedLand))
        {
            (land.isUnlockable, land.isUnlock) = (true, true);
        }

        Play(stage);
        GameTerminalCommands.HealAllUnlockedTiles();
        Play(stage);

        // Names are taken in turn, so the ninth thing is a tree_3 again. With a most of 0 nothing
        // is placed.
        var next = 0;
        foreach (var tile in game.GetGroup(GameMatcher.Empty))
        {
            if (next == most)
            {
                break;
            }

            GameServices.Entity.CreateCampObject(things[next++ % things.Length], tile.gridElement.position);
        }

        var middle = game.camera.comp.ScreenToWorld(stage.Display.Size / 2f);
        for (var i = 0; i < Crowd; i++)
        {
            GameServices.Entity.CreateCampObject("minion_1", middle + (RandomSource.Shared.PointInCircle() * 8f));
        }

        Play(stage);
    }

    private static void Play(Stage stage)
    {
        // 5 seconds make 300 frames of 1/60 s.
        for (var i = 0; i < SecondsToEnter * 60f; i++)
        {
            stage.Step(1f / 60f);
            stage.EndFrame();
        }
    }
}
