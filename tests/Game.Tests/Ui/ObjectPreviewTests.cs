/*
 * Checks the pictures drawn of camp objects: what a failed request reports, how size and quality
 * are met, and when a picture is shared, freed or not drawn at all. Some tests ask
 * ObjectPreviewer.Instance directly, others hang ObjectPreview components on a canvas under the
 * stage's root. Either way the drawing happens while the stage plays, so a test asks first, plays
 * a little and then looks at the result.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public sealed class ObjectPreviewTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the camp game exists before the
    /// canvas is hung on the stage.
    /// </summary>
    private readonly CampGame game = new();
    private readonly RectNode canvas = new("Canvas");

    public ObjectPreviewTests()
    {
        canvas.Add(new UiCanvas());
        canvas.Parent = Stage.Current.Root;
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("tree_3", 0, 50, "Width and height cannot be zero. id: tree_3, width: 0, height: 50")]
    [InlineData("nothing", 50, 50, "Cannot find object with id 'nothing'!")]
    [InlineData("gem", 50, 50, "'gem' object doesn't have prefab!")]
    public void WhatCannotBeDrawnSaysWhyAndHoldsUpNobody(string id, int width, int height, string why)
    {
        // The bad request goes in ahead of the good one, so the good one can finish only if a
        // failure does not block those behind it.
        var (bad, good) = (ObjectPreviewer.Instance.GetPreview(id, width, height), ObjectPreviewer.Instance.GetPreview("tree_3", 50, 50));
        StagePicture.Play(Stage.Current, .1f);
        Assert.Equal((true, why, null), (bad.isError, bad.errorText, bad.texture));
        Assert.True(good.isDone);
    }

    [Theory]
    [InlineData(ObjectPreviewerSettings.Quality.Full, 100)]
    [InlineData(ObjectPreviewerSettings.Quality.Quarter, 25)]
    [InlineData(ObjectPreviewerSettings.Quality.Double, 200)]
    public void APictureFitsTheSizeThatWasAskedFor(ObjectPreviewerSettings.Quality quality, int height)
    {
        // The asked height of 100 is scaled by the quality: a quarter gives 25, double gives 200.
        // The asked width of 400 is not filled, as the picture keeps between half and all of its
        // height in width.
        var request = ObjectPreviewer.Instance.GetPreview("tree_3", 400, 100, new ObjectPreviewerSettings { quality = quality });
        StagePicture.Play(Stage.Current, .1f);
        Assert.Equal(height, request.texture!.Height);
        Assert.InRange(request.texture.Width, height / 2, height);
        using var pixels = request.texture.PeekPixels();
        // A picture of the right size could still be blank; a byte above 200 shows that something
        // was drawn.
        Assert.Contains(pixels.GetPixelSpan().ToArray(), static value => value > 200);
    }

    [Fact]
    public void EqualPreviewsShareAPictureUntilTheLastHasGone()
    {
        var (first, second) = (AddPreview("tree_3"), AddPreview("tree_3"));
        StagePicture.Play(Stage.Current, .1f);
        var picture = first.Texture!;
        Assert.Same(picture, second.Texture);
        first.Node.Active = false;
        // A handle other than 0 means the picture still lives for the second preview. Once that
        // one is switched off too, nobody uses it and the handle drops to 0.
        Assert.NotEqual(0, picture.Handle);
        second.Node.Active = false;
        Assert.Equal(0, picture.Handle);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AnotherSizeIsAnotherPicture()
    {
        // Both requests wait together under one id, so equal heights would mean that they were
        // matched by id alone.
        var (low, high) = (ObjectPreviewer.Instance.GetPreview("tree_3", 401, 100), ObjectPreviewer.Instance.GetPreview("tree_3", 400, 123));
        StagePicture.Play(Stage.Current, .1f);
        Assert.Equal((100, 123), (low.texture!.Height, high.texture!.Height));
    }

    /// <summary>The first is being drawn and cannot be stopped; the second still waits.</summary>
    [Fact]
    public void WhoLeavesTooEarlyLeavesNoPictureBehind()
    {
        var (drawn, waiting) = (AddPreview("tree_3"), AddPreview("tree_4"));
        drawn.Node.Active = waiting.Node.Active = false;
        StagePicture.Play(Stage.Current, .2f);
        Assert.Null(drawn.Texture);

        var later = ObjectPreviewer.Instance.GetPreview("tree_3", 100, 100);
        // Had the abandoned drawing been kept, this request could be done at once. That it
        // finishes after some frames shows that the previewer still works on.
        Assert.False(later.isDone);
        StagePicture.Play(Stage.Current, .1f);
        Assert.True(later.isDone);
    }

    [Fact]
    public void APictureIsDrawnWhenItsPlaceScrollsIntoView()
    {
        var window = canvas.AddRect("Window", 200f, 200f);
        window.Add(new ClipArea());
        // Half the window is 100 and half the place is 50, so an offset of 500 puts the place
        // wholly outside the clip area.
        var place = window.AddRect("Place", 100f, 100f).At(Corner.Center, 0f, 500f);
        var preview = place.Add(new ObjectPreview { dontRenderIfCulled = true, blur = true });
        preview.SetObjectId("tree_3");
        StagePicture.Play(Stage.Current, .2f);
        Assert.Null(preview.Texture);
        // The object id is not set again: coming into view must be enough to start the drawing.
        place.At(Corner.Center);
        StagePicture.Play(Stage.Current, .2f);
        Assert.NotNull(preview.Texture);
    }

    private ObjectPreview AddPreview(string id)
    {
        var preview = canvas.AddRect("Preview").Add(new ObjectPreview());
        preview.SetObjectId(id);
        return preview;
    }
}
