using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>A part of an effect that runs by itself for some time.</summary>
public interface ITimedEffect
{
    float Duration { get; }

    bool IsLooped { get; }
}

/// <summary>Marks the root of an effect's template. The effect lasts as long as its longest part.</summary>
public sealed class VFXView : SceneComponent
{
    public bool IsLooped { get; private set; }

    public float Duration { get; private set; }

    /// <summary>Adds the view to a finished template.</summary>
    public static SceneNode AddTo(SceneNode root)
    {
        var parts = new List<ITimedEffect>();
        root.CollectInChildren(parts);
        root.Add(new VFXView { IsLooped = parts.Exists(part => part.IsLooped), Duration = parts.Select(part => part.Duration).DefaultIfEmpty().Max() });
        return root;
    }
}
