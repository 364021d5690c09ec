using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>What comes out of a generator, as the interface shows it.</summary>
internal static class GeneratorProduct
{
    /// <summary>
    /// Shows the first product that has a picture, and gives its name; without any, that of the last. With the seed of a stored
    /// product it is that one, without one any that may come.
    /// </summary>
    public static string? Show(GameEntity generator, int? seed, Image image)
    {
        var action = ConfigManager.Of(generator).generatorConfig.action;
        string? name = null;
        foreach (var id in ActionExtensions.GetActionContent(action, seed).Keys)
        {
            var product = ConfigManager.GetConfigEntity(id);
            name = product is { hasInfo: true } ? product.info.name : name;
            if (ObjectPreview.PictureOf(product) is { } picture)
            {
                image.Sprite = picture;
                break;
            }
        }

        return name;
    }
}
