using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>What a rectangle asks of the layout that it stands in. Sizes below 0 are left to the content.</summary>
public sealed class LayoutElement : SceneComponent
{
    private float preferredWidth = -1f;
    private float preferredHeight = -1f;
    private bool ignoresLayout;

    public float PreferredWidth
    {
        get => preferredWidth;
        set => Set(ref preferredWidth, value);
    }

    public float PreferredHeight
    {
        get => preferredHeight;
        set => Set(ref preferredHeight, value);
    }

    /// <summary>Placed freely, as if the layout did not exist.</summary>
    public bool IgnoresLayout
    {
        get => ignoresLayout;
        set => Set(ref ignoresLayout, value);
    }

    private void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            (Node as RectNode)?.InvalidateLayout();
        }
    }
}
