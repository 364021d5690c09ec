/*
 * Checks that showing a page starts its teaching animation from the beginning and that the first
 * click on the button takes the animation's path away.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class VideoTextureResetterTests : IDisposable
{
    private readonly GameWorld world = new();

    [Fact]
    public void ASceneBeginsWithItsPageAndEndsWithOk()
    {
        // The page begins hidden, so that setting Active below is a real change.
        var page = new RectNode("Page") { Active = false, Parent = Stage.Current.Root };
        var scene = TeachingAnimation.Create(page, TeachingAnimation.Width);
        var button = page.AddRect("Ok").Add<Button>();
        page.Add(new VideoTextureResetter(scene, button));
        scene.Path = "Data/Teach/merging";
        // Moves the scene to about .5 seconds; otherwise the 0 expected below would prove nothing.
        Stage.Current.Step(.5f);
        Assert.InRange(scene.Time, .4, .6);

        page.Active = true;
        Assert.Equal(0, scene.Time);
        button.Click();
        Assert.Null(scene.Path);

        // Only once: the page may be shown again with another scene.
        scene.Path = "Data/Teach/moss";
        button.Click();
        Assert.NotNull(scene.Path);
    }

    public void Dispose() => world.Dispose();
}
