namespace Quorvel.Shadeforge;

/// <summary>A part inside the graphics of a camp object that follows the shown entity.</summary>
public interface ICampObjectView
{
    void Show(GameEntity entity);

    void Destroy(GameEntity entity);
}
