namespace Quorvel.Shadeforge;

/// <summary>A part inside the graphics of a camp object that follows the shown entity. It hears of what its listener interfaces name.</summary>
public interface ICampObjectView
{
    void Show(GameEntity entity);

    void Destroy(GameEntity entity)
    {
    }
}
