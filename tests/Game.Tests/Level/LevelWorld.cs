using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;
using SkiaSharp;

namespace Quorvel.Game.Tests.Level;

/// <summary>
/// A level in play, without window and fingers. Its map is drawn as text, from the top row down: '.' floor, '#' wall, '@' the
/// drone; '^', 'v', '&lt;' and '&gt;' are clerks who look that way, 'S' has a shield, 'R' a radio and 'H' heals, all looking up.
/// </summary>
internal sealed class LevelWorld : IDisposable
{
    /// <summary>An id without a goal: the level ends only with the drone.</summary>
    public const string NoGoal = "standard_enemy";

    private const string Guards = "><^vSRH";

    private readonly CampGame game = new();

    /// <param name="map">The drawing.</param>
    /// <param name="goal">What wins and loses it.</param>
    /// <param name="isStarted">False to see how it begins.</param>
    /// <param name="isTutorial">The guards of the first level of all only stand and shoot.</param>
    public LevelWorld(string map, string goal = NoGoal, bool isStarted = true, bool isTutorial = false)
    {
        if (isTutorial)
        {
            CampGame.Teach(TutorialStepID.Group.INGAME);
        }

        Build(ReadMap(map.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)), goal, isTutorial);
        Context.ReplaceGameState(GameState.Level);
        Frame();
        while (isStarted && !Context.levelSessionEntity!.isLevelActive)
        {
            Frame();
        }
    }

    public Contexts Contexts => game.Contexts;

    public GameContext Context => game.Context;

    public PlayerEntity Player => Contexts.player.playerDataEntity!;

    /// <summary>Everything that went wrong.</summary>
    public List<string> Errors => game.Errors;

    public EntityGrid Grid => Context.levelGridEntity!.grid.grid;

    public GameEntity Drone => Context.playerEntity!;

    /// <summary>Those who are up, column by column from the left and from below as they were drawn.</summary>
    public List<GameEntity> Standing => [.. Context.GetGroup(GameMatcher.AllOf(GameMatcher.Enemy).NoneOf(GameMatcher.Destroyed))];

    /// <summary>The middle of a cell; (0, 0) is at the lower left.</summary>
    public Vector2 At(int x, int y) => Grid.Presenter.GetWorldPosition(new Vector2Int(x, y));

    public void Frame() => game.Frame();

    public void Frames(int count) => game.Frames(count);

    /// <summary>Goes on until it is so, or fails after some seconds.</summary>
    public void Until(Func<bool> condition, float seconds = 20)
    {
        for (var i = 0; i < seconds * 60 && !condition(); i++)
        {
            Frame();
        }

        Assert.True(condition(), $"It did not happen within {seconds} seconds.");
    }

    /// <summary>As a tap on the floor does.</summary>
    public void Fly(int x, int y) => Drone.ReplaceFollowPath(At(x, y), null, false);

    /// <summary>As a tap on a guard does.</summary>
    public void Chase(GameEntity guard) => Drone.ReplaceGoToEntity(guard, new Vector2Int(-1, -1), -1);

    /// <summary>Puts somebody elsewhere, with what others see of him.</summary>
    public void Put(GameEntity entity, Vector2 place)
    {
        entity.ReplacePosition(new Vector3(place, 0));
        entity.view.controller.gameObject.WorldPosition = entity.position.value;
    }

    /// <summary>The bytes that so many frames allocate, at best.</summary>
    public long GetAllocation(int frames) => game.GetAllocation(frames);

    /// <summary>As the player sees that point of the world.</summary>
    public static SKColor ColorAt(Vector2 point)
    {
        using var picture = new SKBitmap(9, 9);
        using var canvas = new SKCanvas(picture);
        new SceneRenderer().DrawArea(canvas, Stage.Current.Root, new Box(point - new Vector2(.05f), point + new Vector2(.05f)), 9, 9);
        return picture.GetPixel(4, 4);
    }

    public void Dispose() => game.Dispose();

    private static LevelService.MapData ReadMap(string[] rows)
    {
        var size = new Vector2Int(rows[0].Length, rows.Length);
        var map = new LevelService.MapData
        {
            size = size, grid = [new string?[size.X, size.Y], new string?[size.X, size.Y]], enemies = [], playerData = new LevelService.MapPlayerData(),
        };
        for (var x = 0; x < size.X; x++)
        {
            for (var y = 0; y < size.Y; y++)
            {
                var (cell, mark) = (new Vector2Int(x, y), rows[size.Y - 1 - y][x]);
                map.grid[LevelBoard.Floor][x, y] = "floor_1";
                map.grid[LevelBoard.Obstacles][x, y] = mark == '#' ? LevelBuilder.BorderId : null;
                if (mark == '@')
                {
                    map.playerData.position = cell;
                }
                else if (Guards.Contains(mark))
                {
                    map.enemies.Add(CreateGuard(mark, cell));
                }
            }
        }

        return map;
    }

    private static LevelService.MapEnemyData CreateGuard(char mark, Vector2Int cell) => new()
    {
        id = mark switch { 'S' => "shield_enemy", 'R' => "radio_enemy", 'H' => "healer_enemy", _ => "standard_enemy" },
        position = cell,
        rotation = mark switch { '>' => 0, '<' => 180, 'v' => 270, _ => 90 },
    };

    private void Build(LevelService.MapData map, string goal, bool isTutorial) => new LevelBuilder(Contexts).Build(
        new LevelService.LevelData
        {
            levelId = isTutorial ? Constants.Level.TUTORIAL_LEVEL_ID : "mission_1",
            mapId = "", enemies = [], fragments = default, objective = goal, reward = "chest", increaseIndex = false, useTiledUnits = true, index = 0,
        },
        map);
}
