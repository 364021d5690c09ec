using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Moves the view with the arrow keys. In a level it goes back to the drone when they are let go.</summary>
public sealed class CameraKeysSystem(Contexts contexts) : IExecuteSystem
{
    /// <summary>Halves of the view's height in a second.</summary>
    private const float Speed = 2f;

    /// <summary>How fast the view gets under way and comes to rest.</summary>
    private const float Haste = 12f;

    private readonly GameContext gameContext = contexts.game;
    private readonly InputContext inputContext = contexts.input;
    private Vector2 speed;
    private bool isLooking;

    public void Execute()
    {
        if (gameContext.cameraEntity is not { } entity)
        {
            return;
        }

        var stage = Stage.Current;
        var keys = CanMove(entity) ? stage.Keyboard.Arrows : Vector2.Zero;
        Look(entity, keys != Vector2.Zero && gameContext.isLevelGrid);
        speed = Vector2.Lerp(speed, keys * Speed * entity.camera.comp.Size, 1f - MathF.Exp(-Haste * stage.Clock.DeltaTime));
        if (keys == Vector2.Zero && speed.LengthSquared() < .01f)
        {
            speed = Vector2.Zero;
            return;
        }

        entity.ReplaceCameraPosition(entity.position.value + new Vector3(speed * stage.Clock.DeltaTime, 0f), false);
    }

    private bool CanMove(GameEntity entity) =>
        !inputContext.isInputDisabled && UIManager.Instance is not { IsPopupOpen: true }
        && (gameContext.isLevelGrid ? gameContext is { levelSessionEntity.isLevelActive: true } && !entity.isLevelCameraLocked : gameContext.CanPlayerMoveCamera());

    private void Look(GameEntity entity, bool isOn)
    {
        if (isLooking != isOn)
        {
            isLooking = entity.isCameraDragging = isOn;
        }
    }
}
