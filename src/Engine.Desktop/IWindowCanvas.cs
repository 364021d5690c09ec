using SkiaSharp;

namespace Quorvel.Engine.Desktop;

/// <summary>Where a window's picture is drawn.</summary>
internal interface IWindowCanvas : IDisposable
{
    string Description { get; }

    SKCanvas Begin(int width, int height);

    void Show();
}
