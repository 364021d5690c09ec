using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.UI;

public static class ScreenPosition
{
    /// <summary>The middle of the screen, in pixels; follows the window's size.</summary>
    public static Vector2 center => Stage.Current.Display.Size * .5f;
}
