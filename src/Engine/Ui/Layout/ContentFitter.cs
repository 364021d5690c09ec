using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>Gives its rectangle the size that the content on the same node prefers.</summary>
public sealed class ContentFitter(bool width = false, bool height = true) : SceneComponent
{
    public bool FitsWidth { get; } = width;

    public bool FitsHeight { get; } = height;
}
