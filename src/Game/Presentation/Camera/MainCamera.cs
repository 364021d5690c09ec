using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>The one camera through which the player sees camp and levels.</summary>
public static class MainCamera
{
    public static Camera Create(Stage stage)
    {
        var node = stage.Add("Main Camera");
        node.Position = Constants.Camera.DEFAULT_POSITION;
        return node.Add(new Camera { Size = Constants.Camera.CAMERA_DEFAULT_SIZE, Backdrop = Pictures.Get("Camp@backdrop") });
    }
}
