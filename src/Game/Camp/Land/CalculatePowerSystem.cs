using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Adds up what the living objects of the camp are worth, whenever one comes, comes alive or goes.</summary>
public sealed class CalculatePowerSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.Power).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject).AddedOrRemoved())
{
    private readonly PlayerContext playerContext = contexts.player;

    private readonly Group<GameEntity> powered =
        contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.Power).NoneOf(GameMatcher.Destroyed, GameMatcher.DeadObject));

    private readonly Group<GameEntity> hidden = contexts.game.GetGroup(GameMatcher.LockedLand);

    protected override bool Filter(GameEntity entity) => true;

    private static bool IsGain(GameEntity entity) =>
        entity is { isEnabled: true, hasPower: true, hasPosition: true, isDestroyed: false, isDeadObject: false };

    protected override void Execute(List<GameEntity> entities)
    {
        var power = 0;
        foreach (var entity in powered)
        {
            power += entity.power.point;
        }

        var player = playerContext.PlayerData();
        var before = player.power.point;
        player.ReplacePower(power);

        // Not for a camp that has just been built.
        if (before > 0 && power > before && hidden.Count > 0 && entities.FindLast(IsGain) is { } gained)
        {
            FloatingImageManager.Instance.FlyWorld(LockedLandViewController.Power, LockedLandViewController.Power, gained.position.value.Flat(), 1, scaleDown: true);
        }
    }
}
