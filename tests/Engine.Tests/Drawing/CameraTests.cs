/*
 * Checks that a Camera's conversions between screen, viewport and world fit each other.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Tests.Drawing;

public class CameraTests
{
    [Fact]
    public void ScreenViewportAndWorldAgree()
    {
        var stage = new Stage();
        stage.Display.Resize(750, 1000);
        var camera = stage.Add("Camera").Add(new Camera { Size = 5f });
        camera.Position = new Vector2(10f, 20f);

        // Size is half the visible height, so 1000 pixels show 10 units and 750 show 7.5. The far
        // corner is thus 3.75 and 5 from the centre at (10, 20).
        Assert.Equal(new Vector2(13.75f, 25f), camera.ScreenToWorld(new Vector2(750f, 1000f)));
        Assert.Equal(new Vector2(6.25f, 15f), camera.ViewportToWorld(Vector2.Zero));
        var point = new Vector2(11f, 17f);
        Assert.Equal(point, camera.ScreenToWorld(camera.WorldToScreen(point)));
        Assert.Equal(camera.WorldToScreen(point), Vector2.Transform(point, camera.ToScreen));
        Assert.Equal(0f, Vector2.Distance(camera.ScreenToViewport(camera.WorldToScreen(point)), camera.WorldToViewport(point)), 1e-5f);
    }
}
