using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Framework.Compliance;

/// <summary>Puts a window to the right of the title picture, or below it where the screen is too narrow for both.</summary>
internal sealed class BesidePicture : SceneComponent, ILateStepped
{
    private const float HalfPicture = 500f;
    private const float Gap = 60f;

    /// <summary>What the title's band needs above the window.</summary>
    private const float Band = 100f;

    public void LateStep()
    {
        var frame = (RectNode)Node;
        var isBeside = ((RectNode)frame.Parent!).Width / 2f >= HalfPicture + frame.Width + (2f * Gap);
        if (isBeside)
        {
            frame.At(Corner.Center, HalfPicture + Gap + (frame.Width / 2f));
        }
        else
        {
            frame.At(Corner.Bottom, 0f, Gap);
        }

        MakeRoom(isBeside ? 0f : frame.Height + Gap + Band);
    }

    protected override void OnDisable() => MakeRoom(0f);

    private static void MakeRoom(float height) => UIManager.Instance?.SplashScreen.Foot = height;
}
