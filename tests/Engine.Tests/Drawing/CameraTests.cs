using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Tests.Drawing;

public class CameraTests
{
    [Theory]
    [InlineData(1125, 2436, 1125, 2436, 0, 0)]
    [InlineData(1500, 2000, 1500, 2000, 0, 0)]
    [InlineData(1920, 1000, 750, 1000, 585, 0)]
    [InlineData(300, 1000, 300, 700, 0, 150)]
    public void TheGameStaysUpright(int windowWidth, int windowHeight, int width, int height, int left, int top)
    {
        var display = new Display();
        display.Resize(windowWidth, windowHeight);
        Assert.Equal((width, height, left, top), (display.Width, display.Height, display.Left, display.Top));
        Assert.Equal(new Vector2(0f, height), display.FromWindow(left, top));
    }

    [Fact]
    public void ScreenViewportAndWorldAgree()
    {
        var stage = new Stage();
        stage.Display.Resize(750, 1000);
        var camera = stage.Add("Camera").Add(new Camera { Size = 5f });
        camera.Position = new Vector2(10f, 20f);

        Assert.Equal(new Vector2(13.75f, 25f), camera.ScreenToWorld(new Vector2(750f, 1000f)));
        Assert.Equal(new Vector2(6.25f, 15f), camera.ViewportToWorld(Vector2.Zero));
        var point = new Vector2(11f, 17f);
        Assert.Equal(point, camera.ScreenToWorld(camera.WorldToScreen(point)));
        Assert.Equal(camera.WorldToScreen(point), Vector2.Transform(point, camera.ToScreen));
        Assert.Equal(0f, Vector2.Distance(camera.ScreenToViewport(camera.WorldToScreen(point)), camera.WorldToViewport(point)), 1e-5f);
    }
}
