using Quorvel.Ecs;

namespace Quorvel.Shadeforge.Camp;

/// <summary>Adds up what the living objects of the camp are worth, whenever one more comes or comes alive.</summary>
public sealed class CalculatePowerSystem(Contexts contexts) : ReactiveSystem<GameEntity>(contexts.game)
{
    private readonly PlayerContext playerContext = contexts.player;

    private readonly Group<GameEntity> powered =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Power).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject));

    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) =>
        context.CreateCollector(GameMatcher.AllOf(GameMatcher.Power).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject).Added());

    protected override bool Filter(GameEntity entity) => entity is { hasPower: true, isDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        var power = 0;
        foreach (var entity in powered)
        {
            power += entity.power.point;
        }

        playerContext.playerDataEntity!.ReplacePower(power);
    }
}
