/*
 * Builds one level out of its data and takes it down again in two steps. Build lays the map first,
 * because enemies and camera look the grid up through LevelBoard, then adds enemies, objective
 * quests, player, camera bounds and, last, the session. Leave gives back the line renderer, the
 * camera bounds and the camera lock; Clear then removes the entities, quests, grid and session.
 * The field lineRenderer links the calls: CreatePlayer sets it, and Leave takes null to mean that
 * there is nothing to give back.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Grid;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Makes everything that a level consists of, and takes it away again.</summary>
public sealed class LevelBuilder(Contexts contexts)
{
    /// <summary>Every set of looks has it: the border of each level is made of it.</summary>
    public const string BorderId = "Box1";

    /// <summary>Left, then clockwise.</summary>
    public static readonly Vector2Int[] Around = [new(-1, 0), new(-1, 1), new(0, 1), new(1, 1), new(1, 0), new(1, -1), new(0, -1), new(-1, -1)];

    /// <summary>So much more ground than the level has, for the border and a little beyond.</summary>
    private const int BackgroundMargin = 3;

    private readonly GameContext gameContext = contexts.game;
    private readonly QuestContext questContext = contexts.quest;
    private readonly EntityService entityService = GameServices.Entity;
    /// <summary>
    /// Set by CreatePlayer and emptied by Leave, so it also marks whether a level still has to be
    /// left.
    /// </summary>
    private GameEntity? lineRenderer;

    /// <summary>Null looks are the usual ones.</summary>
    public void Build(
        LevelService.LevelData level, LevelService.MapData map, string? levelSkin = null, string? enemySkin = null, string? playerSkin = null)
    {
        CreateMap(map, levelSkin);
        CreateEnemies(map.enemies, enemySkin);
        CreateObjectives(level.objective);
        CreatePlayer(map.playerData, playerSkin);
        InitializeCamera(level.levelId);
        // The win is counted only when the level ends, so with 4 completed levels this one is
        // number 5. The missed finds start empty and are filled by LevelEndSystem.
        gameContext.SetLevelSession(new LevelSessionComponent.Data
        {
            levelId = level.levelId,
            enemyAmount = map.enemies.Count,
            objectiveId = level.objective,
            enemySkin = enemySkin,
            rewardId = level.reward,
            increaseIndex = level.increaseIndex,
            levelCount = contexts.player.PlayerData().metrics.data.completedLevelCount + 1,
            index = level.index,
            startTime = (float)Stage.Current.Clock.Time,
            takenPowerups = [],
            missedPowerups = [],
            isDropsActive = GameServices.Tutorial.IsTutorialLevelPlayed(),
        });
    }

    /// <summary>Gives back what the level holds of the rest of the game.</summary>
    public void Leave()
    {
        // A second call ends here, and so does one after a build that failed before the player was
        // made. The camera is bounded and locked only after that point, so nothing is left behind.
        if (lineRenderer is null)
        {
            return;
        }

        lineRenderer.isDestroyed = true;
        lineRenderer = null;
        // The bounds are missing when InitializeCamera found no grid. They have to go, since the
        // next level adds its own instead of replacing these.
        if (gameContext.cameraEntity is { hasCameraBounds: true } bounded)
        {
            bounded.RemoveCameraBounds();
        }

        gameContext.UnlockCamera();
    }

    /// <summary>Also what is left of a level that could not be built to the end.</summary>
    public void Clear()
    {
        // These are only marked as destroyed, while the quests, the grid and the session below are
        // destroyed on the spot.
        foreach (var entity in gameContext.GetGroup(GameMatcher.AnyOf(
            GameMatcher.GridElement, GameMatcher.Enemy, GameMatcher.Player, GameMatcher.DeadEnemy, GameMatcher.Indicator, GameMatcher.Key,
            GameMatcher.Drop, GameMatcher.Projectile, GameMatcher.DestroyTimer, GameMatcher.Background)))
        {
            entity.isDestroyed = true;
        }

        // Of a level that was left before its end.
        foreach (var quest in questContext.GetGroup(QuestMatcher.LevelObjectiveQuest))
        {
            quest.Destroy();
        }

        // Either may be missing when the build broke off early.
        gameContext.levelGridEntity?.Destroy();
        gameContext.levelSessionEntity?.Destroy();
    }

    /// <summary>
    /// Goes through the cells once, making floor, obstacle and path node for each, and hands the
    /// nodes to the grid entity when all are filled.
    /// </summary>
    private void CreateMap(LevelService.MapData map, string? tileset)
    {
        var gridEntity = entityService.CreateLevelGrid(map.size);
        var nodes = new Node[map.size.X, map.size.Y];
        for (var x = 0; x < map.size.X; x++)
        {
            for (var y = 0; y < map.size.Y; y++)
            {
                var cell = new Vector2Int(x, y);
                entityService.CreateLevelTile(map.grid[LevelBoard.Floor][x, y] ?? "", cell, tileset);
                var obstacle = map.grid[LevelBoard.Obstacles][x, y];
                if (!string.IsNullOrEmpty(obstacle))
                {
                    // One flag for each step of Around, in the same order. For an obstacle at (0,
                    // 0) whose only equal neighbour on a larger map is (1, 0), both (0, 1) and (1,
                    // 1) give false; the other six are true, five of them because they lie
                    // outside.
                    entityService.CreateLevelObstacle(obstacle, cell, tileset, true)
                        .AddLevelTile(Array.ConvertAll(Around, step => GoesOn(map, obstacle, cell + step)));
                }

                // Only a cell without an obstacle gets true here.
                nodes[x, y] = new Node(string.IsNullOrEmpty(obstacle), gridEntity.grid.grid.PositionOf(cell), x, y, 0);
            }
        }

        CreateBorder(map.size, tileset);
        // A map of 10 by 8 gets a ground of 13 by 11: the border takes two of the three extra in
        // each direction, and one is left to show beyond it.
        entityService.CreateBackground(Vector2.Zero, new Vector2(map.size.X + BackgroundMargin, map.size.Y + BackgroundMargin));
        gridEntity.AddPathGrid(nodes);
    }

    /// <summary>
    /// Outside the map an obstacle counts as going on, so it joins up with the border. The bounds
    /// have to be tested first, or the index would leave the array.
    /// </summary>
    private static bool GoesOn(LevelService.MapData map, string obstacle, Vector2Int cell) =>
        !GridHelper.IsInBounds(map.size, cell) || map.grid[LevelBoard.Obstacles][cell.X, cell.Y] == obstacle;

    /// <summary>
    /// The two rows run from -1 to size.X and take the corners; the columns leave them out, so no
    /// cell gets two pieces. A map of 3 by 2 needs 2 * 5 + 2 * 2 = 14.
    /// </summary>
    private void CreateBorder(Vector2Int size, string? tileset)
    {
        for (var x = -1; x <= size.X; x++)
        {
            entityService.CreateLevelObstacle(BorderId, new Vector2Int(x, -1), tileset, false);
            entityService.CreateLevelObstacle(BorderId, new Vector2Int(x, size.Y), tileset, false);
        }

        for (var y = 0; y < size.Y; y++)
        {
            entityService.CreateLevelObstacle(BorderId, new Vector2Int(-1, y), tileset, false);
            entityService.CreateLevelObstacle(BorderId, new Vector2Int(size.X, y), tileset, false);
        }
    }

    /// <summary>
    /// Needs the grid that CreateMap made, to turn cells into world positions. Without it no guard
    /// is made, and the build goes on.
    /// </summary>
    private void CreateEnemies(List<LevelService.MapEnemyData> guards, string? skin)
    {
        if (!LevelBoard.TryGet(out var grid, nameof(CreateEnemies)))
        {
            return;
        }

        var isTutorialLevel = !GameServices.Tutorial.IsTutorialLevelPlayed();
        foreach (var guard in guards)
        {
            entityService.CreateEnemy(guard.id, grid.PositionOf(guard.position), skin, 0, isTutorialLevel).rotation.angle = guard.rotation;
        }
    }

    /// <summary>
    /// An id without an objective config makes no quests. LevelEndSystem then finds nothing decided
    /// among them, and ends the level when the player is gone.
    /// </summary>
    private void CreateObjectives(string id)
    {
        if (ConfigManager.GetConfigEntity(id) is not { hasLevelObjectiveConfig: true } config)
        {
            return;
        }

        // The order matters: LevelEndSystem lets the last complete quest count, so a loss made
        // after the wins outweighs them.
        CreateQuests(config.levelObjectiveConfig.winQuests, true);
        CreateQuests(config.levelObjectiveConfig.loseQuests, false);
    }

    private void CreateQuests(string[]? ids, bool isWinQuest)
    {
        foreach (var id in ids ?? [])
        {
            var quest = questContext.CreateEntity();
            // Only the command is added here. LevelEndSystem looks at the entity once it also has
            // its Quest component.
            quest.AddCreateQuestCmd(id);
            quest.AddLevelObjectiveQuest(isWinQuest);
        }
    }

    private void CreatePlayer(LevelService.MapPlayerData player, string? skin)
    {
        entityService.CreatePlayer(skin, player.position, player.rotation);
        lineRenderer = gameContext.CreateEntity();
        lineRenderer.AddPrefab("Prefabs/LineRenderer");
        lineRenderer.AddPosition(Vector3.Zero);
    }

    private void InitializeCamera(string levelId)
    {
        if (!LevelBoard.TryGet(out var grid, nameof(InitializeCamera)))
        {
            return;
        }

        var camera = gameContext.cameraEntity!;
        camera.ReplacePosition(Constants.Camera.DEFAULT_POSITION);
        var (board, origin) = (grid.Presenter, grid.Presenter.GetGridOrigin());
        // The gap is given in tile heights and shared by both sides. With a gap of 2, tiles of 1
        // and a board of 10 by 8, half is (6, 5), so the bounds reach 6 to the left and right of
        // the origin and 5 up and down.
        var gap = (levelId == Constants.Level.TUTORIAL_LEVEL_ID ? Constants.Camera.TUTORIAL_LEVEL_BOUND_GAP : Constants.Camera.BOUND_GAP) * board.GetTileSize().Y;
        var half = new Vector2(gap + board.GetBoardWidth(), gap + board.GetBoardHeight()) / 2;
        camera.AddCameraBounds(origin.X, origin.Y, origin.X - half.X, origin.Y - half.Y, origin.X + half.X, origin.Y + half.Y);
        gameContext.LockCamera();
        // Size and multiplier stay as they are; only the value between them is set to 1.
        camera.ReplaceOrthographic(camera.orthographic.size, 1, camera.orthographic.multiplier);
    }
}
