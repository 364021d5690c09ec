using SkiaSharp;

namespace Quorvel.Engine.Desktop;

/// <summary>Where a window's picture is drawn.</summary>
internal interface IWindowCanvas : IDisposable
{
    GraphicsInfo Graphics { get; }

    SKCanvas Begin(int width, int height);

    void Show();
}
