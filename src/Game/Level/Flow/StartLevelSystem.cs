/*
 * Plays the opening of a level in two timed phases, for as long as isStartLevel is set. ShowMap
 * fixes both ends of the camera's move and resets the timers; after SHOW_MAP_TIME, ZoomIn blends
 * from one end to the other. StartLevel then drops the flag, makes the level active and wakes the
 * guards. Timers and zooms are fields because the opening runs over many calls of Execute.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Grid;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Shows the whole level for a moment, then the drone, and only then lets everybody move.</summary>
public sealed class StartLevelSystem(Contexts contexts) : IExecuteSystem, ITearDownSystem
{
    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> guards = contexts.game.GetGroup(GameMatcher.Enemy);
    private readonly Collector<GameEntity> showMapAddedCollector = contexts.game.CreateCollector(GameMatcher.StartLevel.Added());
    private float duration;
    private float zoomInDuration;
    private float zoom;
    private float closeZoom;
    private Vector3 playerPosition;

    public void Execute()
    {
        if (!gameContext.isStartLevel)
        {
            return;
        }

        // True once for each newly set flag. Without a grid the collector is not cleared, so the
        // next call tries again.
        if (showMapAddedCollector.Count > 0)
        {
            if (!LevelBoard.TryGet(out var grid))
            {
                return;
            }

            ShowMap(grid);
            showMapAddedCollector.Clear();
        }

        if (duration < Constants.Level.SHOW_MAP_TIME)
        {
            duration += Stage.Current.Clock.DeltaTime;
            return;
        }

        ZoomIn();
        if (zoomInDuration >= Constants.Level.ZOOM_IN_TIME)
        {
            StartLevel();
        }
    }

    public void TearDown() => showMapAddedCollector.Stop();

    private void ShowMap(EntityGrid grid)
    {
        var camera = gameContext.cameraEntity!;
        var levelId = gameContext.levelSession.data.levelId;
        zoom = GetMapZoom(camera, levelId, grid.Presenter);
        closeZoom = LevelView.FindZoom(camera, grid.Presenter.GetBoardWidth());
        camera.SetZoom(zoom);
        (duration, zoomInDuration) = (0, 0);
        playerPosition = CameraBoundsSystem.CheckBounds(camera, gameContext.playerEntity!.position.value, false);
        // Both ends of the move share one depth, so the camera only slides sideways.
        playerPosition.Z = Constants.Camera.DEFAULT_POSITION.Z;
        camera.ReplaceCameraPosition(Constants.Camera.DEFAULT_POSITION, false);
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.LEVEL_STARTED);
    }

    /// <summary>The zoom at which all of the board fits into the view, whatever its shape.</summary>
    private static float GetMapZoom(GameEntity camera, string levelId, IGridWorldPresenter board)
    {
        // The 2 leaves one unit on each side for the border. With a board of 10 by 6, an aspect of
        // 2, a multiplier of 1 and a size of 5, the height decides: max(8, 12 / 2) / 2 / 1 / 5 =
        // 0.8.
        var (width, height, view) = (board.GetBoardWidth() + 2, board.GetBoardHeight() + 2, camera.orthographic);
        var multiplier = levelId == Constants.Level.TUTORIAL_LEVEL_ID ? 1 : MathF.Max(view.multiplier, 1);
        return MathF.Max(height, width / camera.camera.comp.Aspect) / 2 / multiplier / view.size;
    }

    private void ZoomIn()
    {
        var camera = gameContext.cameraEntity!;
        zoomInDuration += Stage.Current.Clock.DeltaTime;
        // Held at 1, so the last step lands exactly on the close zoom and the player, however long
        // the frame was.
        var part = Easing.Interpolate(MathF.Min(zoomInDuration / Constants.Level.ZOOM_IN_TIME, 1), Easing.Functions.QuarticEaseOut);
        camera.SetZoom(float.Lerp(zoom, closeZoom, part));
        camera.ReplaceCameraPosition(Vector3.Lerp(Constants.Camera.DEFAULT_POSITION, playerPosition, part), false);
    }

    private void StartLevel()
    {
        // Both flags change within one call. LevelInputSystem drops a noted tap when neither is
        // set, and carries it out once isStartLevel is gone.
        var session = gameContext.levelSessionEntity!;
        session.isStartLevel = false;
        TutorialEvents.OnLevelStarted.Dispatch();
        session.isLevelActive = true;
        foreach (var guard in guards)
        {
            guard.StartEnemyFSM();
        }

        AppServices.Audio.PlayEffect(Constants.Audio.Clip.DRONE_START);
    }
}
