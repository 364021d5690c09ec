using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Its own object shows only while the entity would take in what the player holds.</summary>
public sealed class FeedHighlightViewController : SceneComponent, IEntityListener, IPossibleFeedListener, IPossibleFeedRemovedListener
{
    public void OnPossibleFeed(GameEntity entity, GameEntity feedEntity) => Node.Active = true;

    public void OnPossibleFeedRemoved(GameEntity entity) => Node.Active = false;
}
