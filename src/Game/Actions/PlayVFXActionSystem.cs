/*
 * Plays the effect at the activator's position and succeeds even when there is no activator,
 * position or path, so a missing effect does not keep the activator from being destroyed.
 */
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Plays a visual effect at whoever set the action off.</summary>
public sealed class PlayVFXActionSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.PlayVFX)
{
    protected override bool OnExecute(ActionEntity entity)
    {
        var effect = entity.playVFX;
        var activator = entity.hasActionInfo ? entity.actionInfo.info.activator : null;
        if (activator is { hasPosition: true } && !string.IsNullOrEmpty(effect.path))
        {
            var position = activator.position.value;
            // A null follow leaves the effect with just the position read here.
            GameServices.VFX.Play(effect.path, position.Flat(), follow: effect.followActivator ? activator : null);
        }

        return true;
    }
}
