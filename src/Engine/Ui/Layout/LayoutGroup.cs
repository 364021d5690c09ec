using System.Numerics;
using Quorvel.Engine.Scene;

namespace Quorvel.Engine.Ui;

/// <summary>
/// Places the active children of its rectangle. A child keeps its own size unless it fits its content or a <see
/// cref="LayoutElement"/> says otherwise.
/// </summary>
public abstract class LayoutGroup : SceneComponent, ILayoutSource
{
    private Insets padding;
    private float spacing;
    private Vector2 alignment = Corner.TopLeft;

    public Insets Padding
    {
        get => padding;
        set => Set(ref padding, value);
    }

    public float Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    /// <summary>Where the children gather in the free space, such as <see cref="Corner.Top"/>.</summary>
    public Vector2 Alignment
    {
        get => alignment;
        set => Set(ref alignment, value);
    }

    public abstract float PreferredWidth { get; }

    public abstract float PreferredHeightFor(float width);

    internal abstract void Arrange(RectNode rect);

    protected static RectNode? ChildAt(SceneNode node, int index) =>
        node.Children[index] is RectNode { Active: true } child && child.Get<LayoutElement>() is not { IgnoresLayout: true } ? child : null;

    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            (Node as RectNode)?.InvalidateLayout();
        }
    }
}
