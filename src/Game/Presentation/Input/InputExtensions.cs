/*
 * Keeps separate counts for dragging and tapping as components of the input context, each present
 * only while its count is at least 1. The input systems' Filter tests just that presence.
 */
namespace Quorvel.Shadeforge;

/// <summary>Keeps the player from dragging or tapping, until it was allowed again as often as forbidden.</summary>
public static class InputExtensions
{
    public static void DisableDragging(this InputContext context)
    {
        if (context.hasInputDraggableDisabled)
        {
            context.inputDraggableDisabled.counter++;
        }
        else
        {
            context.SetInputDraggableDisabled(1);
        }
    }

    public static void EnableDragging(this InputContext context)
    {
        // After two disables the first enable leaves 1 and the block stays; the second reaches 0
        // and removes it.
        if (context.hasInputDraggableDisabled && --context.inputDraggableDisabled.counter < 1)
        {
            context.RemoveInputDraggableDisabled();
        }
    }

    public static void DisableTapping(this InputContext context)
    {
        if (context.hasInputTapDisabled)
        {
            context.inputTapDisabled.counter++;
        }
        else
        {
            context.SetInputTapDisabled(1);
        }
    }

    public static void EnableTapping(this InputContext context)
    {
        // A surplus enable finds no component and changes nothing, so it can't cancel a later
        // disable.
        if (context.hasInputTapDisabled && --context.inputTapDisabled.counter < 1)
        {
            context.RemoveInputTapDisabled();
        }
    }
}
