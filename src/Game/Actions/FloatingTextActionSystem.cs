/*
 * Translates the action's text settings into the data of FloatingTextManager and always reports
 * success once the text is created.
 */
namespace Quorvel.Shadeforge;

/// <summary>Shows a text that floats away from where the action happened.</summary>
public sealed class FloatingTextActionSystem(Contexts contexts) : ActionSystem(contexts, ActionMatcher.FloatingText)
{
    protected override bool OnExecute(ActionEntity entity)
    {
        var text = entity.floatingText;
        // Without action info the text appears at the default position. Layer 0 means the world,
        // any other number the UI.
        var data = new FloatingTextManager.FloatingTextData
        {
            text = text.text,
            worldPosition = entity.hasActionInfo ? entity.actionInfo.info.activatePosition : default,
            layer = text.layer == 0 ? FloatingTextManager.FloatingTextData.Layer.World : FloatingTextManager.FloatingTextData.Layer.UI,
            color = text.color,
        };
        // Duration and size of 0 or less, and an empty resource, count as not set: the values that
        // FloatingTextData starts with then stay.
        if (text.duration > 0)
        {
            data.duration = text.duration;
        }

        if (text.size > 0)
        {
            data.size = text.size;
        }

        if (!string.IsNullOrEmpty(text.resource))
        {
            data.resource = text.resource;
        }

        FloatingTextManager.Instance.Create(data);
        return true;
    }
}
