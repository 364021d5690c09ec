using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Marks an object that the minion in the player's hand would harvest.</summary>
public sealed class HarvestViewController : SceneComponent, IEntityListener, IHarvestHighlightListener, IHarvestHighlightRemovedListener
{
    public required SceneNode Highlight { get; init; }

    public void OnHarvestHighlight(GameEntity entity) => Highlight.Active = true;

    public void OnHarvestHighlightRemoved(GameEntity entity) => Highlight.Active = false;
}
