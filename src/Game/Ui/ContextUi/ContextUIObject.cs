using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Shadeforge;

/// <summary>A small piece of interface that hangs over an entity of the world. It is lent to the entity while that is on the screen.</summary>
public class ContextUIObject : SceneComponent, IContextUIObject
{
    protected RectNode contextParent = null!;
    protected GameEntity gameEntity = null!;

    protected RectNode rectTransform => (RectNode)Node;

    public void Show(RectNode parent, GameEntity entity)
    {
        (contextParent, gameEntity) = (parent, entity);
        OnShow();
    }

    public void Hide() => OnHide();

    /// <summary>The point of the view runs from (0, 0) at the lower left to (1, 1).</summary>
    public virtual void RePosition(Vector3 viewportPoint) =>
        rectTransform.AnchoredPosition = (viewportPoint.Flat() - new Vector2(.5f)) * contextParent.Size;

    protected virtual void OnShow()
    {
    }

    protected virtual void OnHide()
    {
    }
}
