using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Tells the player over an object why nobody works there.</summary>
internal static class HarvestTexts
{
    public static void Show(GameEntity entity, string text) =>
        FloatingTextManager.Instance.Create(new FloatingTextManager.FloatingTextData
        {
            text = text,
            worldPosition = entity.position.value.Flat(),
            duration = 1,
            layer = FloatingTextManager.FloatingTextData.Layer.World,
            color = Constants.UI.FLOATING_TEXT_COLOR,
        });

    public static void ShowNoSpace(GameEntity entity) => Show(entity, "Not Enough Space!");
}
