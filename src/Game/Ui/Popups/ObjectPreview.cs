using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge.Data;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows an object of the game by its id, standing on the lower edge of its rectangle.</summary>
public sealed class ObjectPreview(Image image) : SceneComponent
{
    public static ObjectPreview Create(SceneNode parent, float width, float height, string objectId = "")
    {
        var image = parent.AddRect("Preview", width, height).Add(new Image { Fit = ImageFit.Standing });
        var preview = image.Node.Add(new ObjectPreview(image));
        preview.SetObjectId(objectId);
        return preview;
    }

    /// <summary>Nothing shows for an empty id and for things without a picture.</summary>
    public void SetObjectId(string objectId) => image.Sprite =
        objectId.Length > 0 && ConfigManager.GetConfigEntity(objectId) is { hasInfo: true, info.image: { Length: > 0 } path } ? SpriteManager.GetSprite(path) : null;
}
