using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Tells the player over an object why nobody works there.</summary>
internal static class HarvestTexts
{
    public static void Show(GameEntity entity, string text) =>
        FloatingTextManager.ShowAt(entity.position.value.Flat(), text);

    public static void ShowNoSpace(GameEntity entity) => Show(entity, "Not Enough Space!");
}
