/*
 * Plays one effect per action: the key if there is one, else a random pick from the group, else
 * nothing.
 */
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Plays a sound, or one of a group, unless it is to be heard only where the player looks.</summary>
public sealed class PlaySoundActionSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.PlaySound)
{
    /// <summary>
    /// Widens the viewport, which runs from 0 to 1, on each side: an object at X 1.05 is still
    /// heard, one at 1.2 is not.
    /// </summary>
    private const float Margin = .1f;

    private readonly GameContext gameContext = contexts.game;

    protected override bool OnExecute(ActionEntity entity)
    {
        var sound = entity.playSound;
        var activator = entity.hasActionInfo ? entity.actionInfo.info.activator : null;
        // Staying silent counts as success, so the activator can still be destroyed. Without an
        // activator there is no place to test, and the sound plays.
        if (sound.dontPlayIfNotOnScreen && activator != null && !IsOnScreen(activator))
        {
            return true;
        }

        if (!string.IsNullOrEmpty(sound.key))
        {
            AppServices.Audio.PlayEffect(sound.key, 1, 1);
        }
        else if (sound.group is { Length: > 0 } group)
        {
            AppServices.Audio.PlayEffect(RandomUtils.RandomFromArray(group), 1, 1);
        }

        return true;
    }

    private bool IsOnScreen(GameEntity entity)
    {
        // Without a position or a camera the object counts as off screen.
        if (!entity.hasPosition || !gameContext.hasCamera)
        {
            return false;
        }

        var position = entity.position.value;
        var point = gameContext.camera.comp.WorldToViewport(position.Flat());
        return point.X is > -Margin and < 1 + Margin && point.Y is > -Margin and < 1 + Margin;
    }
}
