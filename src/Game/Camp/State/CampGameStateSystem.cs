using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Framework.Core;
using Quorvel.Framework.Logger;

namespace Quorvel.Shadeforge;

/// <summary>Builds the camp when the player comes, and saves and clears it when the player leaves.</summary>
public sealed partial class CampGameStateSystem(Contexts contexts) : GameStateSystem(contexts)
{
    private const string CAMP_SCENE = "Camp";

    private static readonly LogWriter logger = QVLogger.GetLogWriter("CampLoad");

    /// <summary>When this camp was last seen running (UTC), which may be later than its last save.</summary>
    private static DateTime lastRun;

    private readonly PlayerContext playerContext = contexts.player;
    private readonly List<GameEntity> droppedEntities = [];
    private SceneNode? scene;

    public override GameState State => GameState.Camp;

    /// <summary>
    /// Lets go on what goes on without the player. Call it when the game was stopped for a while: only the time since the
    /// camp last ran or was saved counts.
    /// </summary>
    public static void AddOfflineTime()
    {
        if (CampBoard.Grid == null)
        {
            return;
        }

        var now = TimeUtils.GetCurrentDate();
        var saved = GameServices.Data.DB.GetWriteTime(DataService.OBJECTS);

        // A clock that was turned back takes nothing away.
        var seconds = MathF.Max(0f, (float)(now - (saved > lastRun ? saved : lastRun)).TotalSeconds);
        lastRun = now;

        var game = Contexts.sharedInstance.game;
        foreach (var entity in game.GetGroup(GameMatcher.Home))
        {
            if (entity.home.queue.Count > 0)
            {
                entity.home.timer += seconds;
            }
        }

        foreach (var tile in game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.MossGeneration)))
        {
            tile.mossGeneration.timer += seconds;
        }

        foreach (var entity in game.GetGroup(GameMatcher.Generating))
        {
            entity.generating.generateTime += seconds;
        }

        logger.Info($"Offline time: {seconds}");
    }

    protected override void OnEntering()
    {
        scene = Templates.Find(CAMP_SCENE)?.Create();
        if (scene != null)
        {
            scene.Parent = Stage.Current.Root;
        }

        lastRun = default;
        try
        {
            BringRewards(LoadCamp());
        }
        catch (Exception fault)
        {
            StartProblem.ShowForSave(Stage.Current, fault);
            return;
        }

        // From here on the camp is whole, and is saved.
        gameContext.SetCampSession(new CampSessionComponent.Data
        {
            harvestedByUser = [],
            harvestedAuto = [],
            startTime = (float)Stage.Current.Clock.Time,
        });
    }

    protected override void OnEntered()
    {
        AnalyticsUtils.SendStartEvent(Constants.Analytics.CAMP);
        CampScreens.Show();
        if (GameServices.Data.DB.TakeDamage() is { } damage)
        {
            SaveNotice.Tell(damage);
        }

        foreach (var entity in droppedEntities)
        {
            if (entity.isEnabled)
            {
                entity.isCampDrop = true;
                ShowIfUnseen(entity);
            }
        }

        AppServices.Audio.PlayMusic(Constants.Audio.Clip.CAMP_BACKGROUND, Constants.Audio.Clip.CAMP_BACKGROUND_VOLUME, 1);
    }

    protected override void OnExecute() => lastRun = TimeUtils.GetCurrentDate();

    protected override void OnExiting()
    {
        AnalyticsUtils.SendEndGameEvent(Constants.Analytics.CAMP);
        ActionSystems.FinishAll();
        GameServices.Data.SaveCampData(flush: true);
        if (gameContext.cameraEntity is { hasCameraTarget: true } looking)
        {
            looking.RemoveCameraTarget();
        }

        scene?.Destroy();
        Clear();
        if (gameContext.cameraEntity is { hasCameraBounds: true } bounded)
        {
            bounded.RemoveCameraBounds();
        }

        CampScreens.Hide();
        FloatingImageManager.Instance.Clear();
    }

    /// <summary>
    /// Where the ground in view is full, what was won falls somewhere else: the player would look for it. The first one has a
    /// place of its own, and the view stays there: the player is to open it now.
    /// </summary>
    private void ShowIfUnseen(GameEntity won)
    {
        var place = won.position.value;
        if (gameContext is not { hasFocus: false, cameraEntity: { hasOrthographic: true } camera } || camera.camera.comp.Shows(place.Flat()))
        {
            return;
        }

        var zoom = camera.orthographic.zoom;
        if (GameServices.Tutorial.IsTutorialLootOpened())
        {
            gameContext.SetFocus(place, zoom, Constants.Game.DROP_FOCUS_TIME);
        }
        else
        {
            camera.ReplaceCameraTarget(place.Flat(), zoom, Constants.Game.DROP_FOCUS_TIME, Easing.Functions.QuadraticEaseInOut);
        }
    }

    private void Clear()
    {
        // One finger may hold a thing while another sets out. Without a board it can be neither moved nor put down.
        foreach (var entity in gameContext.GetGroup(GameMatcher.AnyOf(GameMatcher.PickUp, GameMatcher.PutDown)))
        {
            entity.isPickUp = entity.isPutDown = false;
        }

        foreach (var entity in gameContext.GetGroup(GameMatcher.AnyOf(GameMatcher.GridElement, GameMatcher.CampObject, GameMatcher.LockedLand)))
        {
            entity.isDestroyed = true;
        }

        gameContext.campGridEntity!.Destroy();
        gameContext.campSessionEntity!.Destroy();
    }
}
