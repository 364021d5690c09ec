using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>What comes out of a generator, as the interface shows it.</summary>
internal static class GeneratorProduct
{
    /// <summary>
    /// Shows the first product that has a picture, and gives its name. With the seed of a stored product it is that one,
    /// without one any that may come.
    /// </summary>
    public static string? Show(GameEntity generator, int? seed, Image image)
    {
        var action = ConfigManager.Of(generator).generatorConfig.action;
        foreach (var id in ActionExtensions.GetActionContent(action, seed).Keys)
        {
            var product = ConfigManager.GetConfigEntity(id);
            if (ObjectPreview.PictureOf(product) is { } picture)
            {
                image.Sprite = picture;
                return product!.info.name;
            }
        }

        return null;
    }
}
