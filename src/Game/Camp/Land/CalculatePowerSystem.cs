using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Adds up what the living objects of the camp are worth, whenever one comes, comes alive or goes.</summary>
public sealed class CalculatePowerSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Power).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject).AddedOrRemoved())
{
    private readonly PlayerContext playerContext = contexts.player;

    private readonly Group<GameEntity> powered =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Power).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject));

    protected override bool Filter(GameEntity entity) => true;

    protected override void Execute(List<GameEntity> entities)
    {
        var power = 0;
        foreach (var entity in powered)
        {
            power += entity.power.point;
        }

        playerContext.PlayerData().ReplacePower(power);
    }
}
