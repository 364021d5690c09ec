namespace Quorvel.Engine.Drawing;

/// <summary>
/// A box blur whose cost does not grow with its radius: a sum runs along each line. For pictures that are made once, such
/// as the ground behind an object; what moves is blurred by the canvas.
/// </summary>
public static class LinearBlur
{
    private const int Channels = 4;

    /// <param name="pixels">Four bytes each, row by row; stays as it is.</param>
    /// <param name="width">Pixels in a row.</param>
    /// <param name="radius">Pixels on each side that take part.</param>
    /// <param name="iterations">Two or three look like a soft lens.</param>
    public static byte[] Blur(byte[] pixels, int width, int radius, int iterations)
    {
        var height = pixels.Length / Channels / width;
        for (var i = 0; i < iterations; i++)
        {
            pixels = BlurLines(pixels, width, height, Channels, width * Channels, radius);
            pixels = BlurLines(pixels, height, width, width * Channels, Channels, radius);
        }

        return pixels;
    }

    /// <param name="source">The pixels.</param>
    /// <param name="length">Pixels in a line.</param>
    /// <param name="lines">How many there are.</param>
    /// <param name="step">From one pixel of a line to the next, in bytes.</param>
    /// <param name="stride">From one line to the next.</param>
    /// <param name="radius">Beyond the edges its last pixel counts on.</param>
    private static byte[] BlurLines(byte[] source, int length, int lines, int step, int stride, int radius)
    {
        var result = new byte[source.Length];
        var window = (2 * radius) + 1;
        for (var first = 0; first < Channels * lines; first++)
        {
            var start = (first / Channels * stride) + (first % Channels);
            var sum = 0;
            for (var x = -radius; x <= radius; x++)
            {
                sum += At(x);
            }

            for (var x = 0; x < length; x++)
            {
                result[start + (x * step)] = (byte)((sum + radius) / window); // to the nearest: rounding down would darken each pass
                sum += At(x + radius + 1) - At(x - radius);
            }

            int At(int x) => source[start + (Math.Clamp(x, 0, length - 1) * step)];
        }

        return result;
    }
}
