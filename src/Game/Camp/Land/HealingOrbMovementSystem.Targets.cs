using System.Globalization;
using Quorvel.Ecs;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

public partial class HealingOrbMovementSystem
{
    private readonly PlayerContext playerContext = contexts.player;
    private readonly Group<GameEntity> healableTiles = contexts.game.GetGroup(GameMatcher.AllOf(GameMatcher.DeadTile, GameMatcher.Healable));
    private readonly Group<GameEntity> lockedTiles = contexts.game.GetGroup(GameMatcher.LockedTile);
    private readonly List<GameEntity> candidates = [];

    /// <summary>What an orb becomes when it is not needed; null for an id without a number at its end.</summary>
    public static string? GetOrbGroundId(string orbId) =>
        int.TryParse(orbId.Split('_')[^1], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? $"orb_ground_{number}" : null;

    /// <summary>Dead ground for an orb, the nearest to a cell when one is given; null when none can be healed.</summary>
    private GameEntity? GetTargetDeadTile(Vector2Int? start)
    {
        healableTiles.CopyTo(candidates);
        PreferSeen();
        if (candidates.Count == 0)
        {
            return null;
        }

        if (start is { } cell)
        {
            var nearest = candidates.Min(tile => GetDistance(tile, cell));
            candidates.RemoveAll(tile => GetDistance(tile, cell) > nearest);
        }
        else if (RandomSource.Shared.Float(0, 1) <= GeneralVariablesConfig.Instance.healingOrbLeastRequirementChance)
        {
            return candidates.MinBy(tile => tile.deadTile.remainingOrbs);
        }

        return RandomUtils.RandomFromList(candidates);
    }

    /// <summary>What heals out of sight seems to do nothing.</summary>
    private void PreferSeen()
    {
        if (contexts.game.cameraEntity is not { hasCamera: true } camera)
        {
            return;
        }

        var (middle, half) = (camera.camera.comp.Position, camera.camera.comp.HalfExtent);
        bool IsSeen(GameEntity tile)
        {
            var way = tile.position.value.Flat() - middle;
            return MathF.Abs(way.X) < half.X && MathF.Abs(way.Y) < .6f * half.Y;
        }

        if (candidates.Exists(IsSeen))
        {
            candidates.RemoveAll(tile => !IsSeen(tile));
        }
    }

    /// <summary>Squared.</summary>
    private static int GetDistance(GameEntity tile, Vector2Int cell)
    {
        var (x, y) = (tile.gridElement.position.X - cell.X, tile.gridElement.position.Y - cell.Y);
        return (x * x) + (y * y);
    }

    /// <summary>While land is under fog the player keeps the orb for later; then it counts as experience.</summary>
    private void GiveUp(GameEntity orb)
    {
        orb.isDestroyed = true;
        if (lockedTiles.Count == 0)
        {
            var player = playerContext.PlayerData();
            if (FeatureLock.Get(FeatureLock.Feature.PlayerLevel).IsUnlocked)
            {
                player.ReplaceXp(player.xp.point + (int)MathF.Sqrt(orb.healingOrb.healPower));
            }
        }
        else if (orb.healingOrb.targetStart == null)
        {
            Settle(orb);
        }
    }

    private static void Settle(GameEntity orb)
    {
        if (GetOrbGroundId(orb.id.value) is not { } id)
        {
            EngineLog.Error("Invalid id");
            return;
        }

        var settled = GameServices.Entity.CreateCampObject(id, orb.position.value.Flat());
        FloatingTextManager.ShowAt(settled.position.value.Flat(), "No Healable Tile!", duration: .6f);
    }
}
