/*
 * Draws a panel over several frames of differing scale and compares the bytes of the last picture
 * with those of a run at full scale throughout. Both runs end at scale 1 with an equal part, so
 * anything left over from the frames at zero or at .04 would show as a difference.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Engine.Tests.Ui;

[Collection("Pictures")]
public sealed class GrowingGraphicTests
{
    /// <summary>It waits without size, and what it shows may change before it is large.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatGrowsOutOfNothingIsSharpAtOnce(bool changes)
    {
        Assert.Equal(DrawAfter([1f, 1f, 1f], changes: false), DrawAfter([0f, 0f, 0f, 0f, 0f, .04f, 1f], changes));
    }

    private static byte[] DrawAfter(float[] scales, bool changes)
    {
        var stage = new Stage();
        stage.Display.Frame(200, 200);
        var root = new RectNode("Canvas");
        root.Add(new UiCanvas());
        root.Parent = stage.Root;
        var node = root.AddRect("Part", 100f, 60f);
        var shape = node.Add(new Shape(new PanelPart(changes ? 10f : 30f)));
        var pixels = Array.Empty<byte>();
        for (var i = 0; i < scales.Length; i++)
        {
            node.Scale = new Vector2(scales[i]);
            // With seven scales this is the sixth frame, at .04. It is the first that is not zero,
            // so the part is swapped just before anything can be seen.
            if (i == scales.Length - 2)
            {
                shape.Part = new PanelPart(30f);
            }

            StagePicture.Play(stage, 0f);
            using var picture = StagePicture.Draw(stage);
            pixels = picture.PeekPixels().GetPixelSpan().ToArray();
        }

        stage.Quit();
        return pixels;
    }
}
