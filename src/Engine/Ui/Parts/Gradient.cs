using SkiaSharp;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Colours from the top of a thing to its foot. Written as "#fff0a0, #ffd04d .25, #f28a1e": a place in front of the end
/// may be left out only for the first and the last.
/// </summary>
public sealed class Gradient
{
    private readonly SKColor[] colors;
    private readonly float[] places;

    public Gradient(string stops)
    {
        var parts = stops.Split(',', StringSplitOptions.TrimEntries);
        colors = new SKColor[parts.Length];
        places = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var words = parts[i].Split(' ');
            colors[i] = Color.FromHex(words[0]).ToSkia();
            places[i] = words.Length > 1 ? float.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture) : i == 0 ? 0f : 1f;
        }
    }

    public SKShader Down(float top, float bottom) =>
        SKShader.CreateLinearGradient(new SKPoint(0f, top), new SKPoint(0f, bottom), colors, places, SKShaderTileMode.Clamp);

    public SKShader Around(float x, float y, float radius) =>
        SKShader.CreateRadialGradient(new SKPoint(x, y), radius, colors, places, SKShaderTileMode.Clamp);
}
