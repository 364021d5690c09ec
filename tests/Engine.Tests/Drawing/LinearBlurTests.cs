/*
 * Blurs tiny pictures of four bytes a pixel, where the result can be worked out by hand.
 */
using Quorvel.Engine.Drawing;

namespace Quorvel.Engine.Tests.Drawing;

public sealed class LinearBlurTests
{
    [Fact]
    public void ALightSpreadsEvenlyAndEdgesKeepTheirs()
    {
        var picture = new byte[5 * 3 * 4];
        picture[((1 * 5) + 2) * 4] = 95;
        var blurred = LinearBlur.Blur(picture, 5, 1, 1);
        // 95 shared by 3 by 3 pixels is 10.6, rounded to 11.
        Assert.Equal([0, 11, 11, 11, 0], Enumerable.Range(0, 5).Select(x => (int)blurred[((1 * 5) + x) * 4]));
        Assert.Equal(picture, LinearBlur.Blur(picture, 5, 0, 2));
        byte[] plain = [.. Enumerable.Repeat((byte)200, 4 * 4 * 4)];
        Assert.Equal(plain, LinearBlur.Blur(plain, 4, 3, 2));
    }
}
