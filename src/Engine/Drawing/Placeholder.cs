using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>What players see where a picture is missing or broken.</summary>
internal static class Placeholder
{
    public const string Svg = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-50 -50 100 100">
        <rect x="-40" y="-40" width="80" height="80" rx="16" fill="#ea4a6c" stroke="#1a1538" stroke-width="8"/>
        <path d="M-18 -18L18 18M18 -18L-18 18" fill="none" stroke="#fff" stroke-width="12" stroke-linecap="round"/>
        </svg>
        """;

    /// <summary>The drawing of the text; if it is none, the log says so and the placeholder fills its area.</summary>
    public static SKPicture ParseOrReplace(string svg, string name, SKRect area)
    {
        try
        {
            return SvgText.Parse(svg);
        }
        catch (Exception exception)
        {
            EngineLog.Error($"The picture '{name}' is broken", exception);
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(SKRect.Create(area.Width, area.Height));
            canvas.Scale(area.Width / 100f, area.Height / 100f);
            canvas.DrawPicture(SvgText.Parse(Svg));
            return recorder.EndRecording();
        }
    }
}
