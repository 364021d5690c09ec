using Quorvel.Engine.Time;
using SkiaSharp;

namespace Quorvel.Shadeforge;

/// <summary>A picture that was asked for. Routines may wait for it.</summary>
public sealed class GetPreviewOperation(string id, int width, int height, ObjectPreviewerSettings? overrideSettings) : Wait
{
    public string id { get; } = id;

    public int width { get; } = width;

    public int height { get; } = height;

    public ObjectPreviewerSettings? overrideSettings { get; } = overrideSettings;

    /// <summary>Belongs to the previewer; give it back with <see cref="ObjectPreviewer.ReleaseTexture"/>.</summary>
    public SKImage? texture { get; internal set; }

    public CustomObjectPreviewSize.Data? customSize { get; internal set; }

    public CustomObjectPreviewSize.Data? worldSize { get; internal set; }

    public bool isDone { get; internal set; }

    public bool isError { get; private set; }

    public string? errorText { get; private set; }

    public bool keepWaiting => !isDone && !isError;

    /// <summary>It left the queue, so that nothing will come of it.</summary>
    internal bool IsCancelled { get; set; }

    internal void Fail(string text) => (isError, errorText) = (true, text);

    protected override bool IsOver(Clock clock) => IsCancelled || !keepWaiting;
}
