using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

/// <summary>Asks the interface of a level to fade while the drone or a living guard is behind a piece of it.</summary>
public sealed class UIFadeSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>From the middle of a guard to his edge, in world units: a piece may be slimmer than he is.</summary>
    private static readonly Vector2 body = new(.4f);

    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> group = contexts.game.GetGroup(
        GameMatcher.AnyOf(GameMatcher.Enemy, GameMatcher.Player).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadEnemy));

    public void Execute()
    {
        if (gameContext.isLevelGrid && gameContext.playerEntity is not null && gameContext.levelSessionEntity is { } session)
        {
            session.isFadeOut = IsAnybodyBehind(gameContext.camera.comp);
        }
    }

    private bool IsAnybodyBehind(Camera camera)
    {
        foreach (var piece in LevelPanel.Pieces)
        {
            if (piece.ActiveInHierarchy && IsAnybodyIn(new Box(
                camera.ScreenToWorld(piece.ScreenPointAt(Vector2.Zero)) - body, camera.ScreenToWorld(piece.ScreenPointAt(Vector2.One)) + body)))
            {
                return true;
            }
        }

        return false;
    }

    private bool IsAnybodyIn(in Box area)
    {
        foreach (var entity in group)
        {
            if (area.Contains(entity.position.value.Flat()))
            {
                return true;
            }
        }

        return false;
    }
}
