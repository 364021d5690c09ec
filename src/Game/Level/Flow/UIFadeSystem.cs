using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Asks the interface at the top of a level to fade while the drone or a living guard is behind it.</summary>
public sealed class UIFadeSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>The part of the view that the interface covers on the screen for which it was laid out.</summary>
    private static readonly Vector2 leftBottomViewPosition = new(.2f, .75f);
    private static readonly Vector2 rightTopViewPosition = new(.8f, .92f);

    /// <summary>Smaller moves of the camera, squared, are not worth a look.</summary>
    private const float SmallestMoveSqr = .3f;

    private readonly GameContext gameContext = contexts.game;
    private readonly Group<GameEntity> group = contexts.game.GetGroup(
        GameMatcher.AnyOf(GameMatcher.Enemy, GameMatcher.Player).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadEnemy));

    private Vector2 leftBottomCorner;
    private Vector2 rightTopCorner;
    private Vector2 cameraPreviousPosition;
    private float cameraPreviousSize;

    public void Execute()
    {
        if (!gameContext.isLevelGrid || gameContext.playerEntity is null || gameContext.levelSessionEntity is not { } session)
        {
            return;
        }

        UpdateCorners();
        session.isFadeOut = IsAnybodyBehind();
    }

    private void UpdateCorners()
    {
        var camera = gameContext.camera.comp;
        if (Vector2.DistanceSquared(cameraPreviousPosition, camera.Position) < SmallestMoveSqr && cameraPreviousSize == camera.Size)
        {
            return;
        }

        (cameraPreviousPosition, cameraPreviousSize) = (camera.Position, camera.Size);

        // On other screens the interface takes another share of the height, and on a wide one only the left of the width.
        var display = Stage.Current.Display;
        var share = Constants.Game.REFERENCE_RESOLUTION * display.Scale / display.Size;
        var height = (rightTopViewPosition.Y - leftBottomViewPosition.Y) * share.Y;
        leftBottomCorner = camera.ViewportToWorld(new Vector2(leftBottomViewPosition.X * share.X, rightTopViewPosition.Y - height));
        rightTopCorner = camera.ViewportToWorld(rightTopViewPosition with { X = rightTopViewPosition.X * share.X });
    }

    private bool IsAnybodyBehind()
    {
        foreach (var entity in group)
        {
            var place = entity.position.value;
            if (place.X >= leftBottomCorner.X && place.X <= rightTopCorner.X && place.Y >= leftBottomCorner.Y && place.Y <= rightTopCorner.Y)
            {
                return true;
            }
        }

        return false;
    }
}
