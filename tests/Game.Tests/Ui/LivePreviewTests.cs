/*
 * Checks the live copies behind previews of camp objects: previews with the same id share one
 * copy, which lasts as long as an active preview needs it. The previews hang on a canvas placed
 * under the stage's root, and Copies counts what exists for that stage.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class LivePreviewTests : IDisposable
{
    private readonly CampGame game = new();
    private readonly RectNode canvas = new("Canvas");

    public LivePreviewTests()
    {
        canvas.Add(new UiCanvas());
        canvas.Parent = Stage.Current.Root;
    }

    private static int Copies => LiveCopies.On(Stage.Current).Node.Children.Count;

    public void Dispose() => game.Dispose();

    [Fact]
    public void EverythingOfTheCampCanBeShown()
    {
        var things = ConfigManager.GetConfigEntities(ConfigMatcher.AllOf(ConfigMatcher.Prefab, ConfigMatcher.GridObject));
        foreach (var thing in things)
        {
            AddPreview().SetObjectId(thing.id.value);
        }

        // The copies are played and drawn once, so errors that only show while running or drawing
        // are caught too.
        StagePicture.Play(Stage.Current, 1f);
        StagePicture.Draw(Stage.Current).Dispose();
        Assert.Equal(things.Length, Copies);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void EqualPreviewsShareOneCopyUntilTheLastHasGone()
    {
        var (first, second) = (AddPreview(), AddPreview());
        first.SetObjectId("tree_3");
        second.SetObjectId("tree_3");
        Assert.Equal(1, Copies);
        // The second preview still holds tree_3. Its change to tree_4 swaps one copy for another,
        // so the count stays 1, and null releases the last.
        first.Node.Active = false;
        Assert.Equal(1, Copies);
        second.SetObjectId("tree_4");
        Assert.Equal(1, Copies);
        second.SetObjectId(null);
        Assert.Equal(0, Copies);
    }

    private LivePreview AddPreview() => canvas.AddRect("Preview").Add(new LivePreview());
}
