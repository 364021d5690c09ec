/*
 * Opens a land whose entity has both LockedLand and Unlock. With a board present and the land
 * marked as unlockable, Open frees its tiles, creates the objects that the camp map holds for
 * their cells, records the index among the open lands, flags the land entity as destroyed and
 * saves.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>Lifts the fog from a land and shows what stands there.</summary>
public sealed class UnlockTilesSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AllOf(GameMatcher.LockedLand, GameMatcher.Unlock))
{
    private readonly GameContext gameContext = contexts.game;
    private readonly PlayerContext playerContext = contexts.player;

    protected override bool Filter(GameEntity entity) => entity is { isUnlock: true, isDestroyed: false };

    protected override void Execute(GameEntity land)
    {
        if (CampBoard.TryGet(out _) && land.isUnlockable)
        {
            Open(land);
        }
        else
        {
            // Taking the flag back lets a later Unlock bring the land here again.
            land.isUnlock = false;
        }
    }

    private void Open(GameEntity land)
    {
        var index = land.lockedLand.index;
        var objects = CampTileMapLoader.Load()!.objects;
        foreach (var tile in gameContext.GetEntitiesWithLockedTile(index))
        {
            tile.RemoveLockedTile();
            var cell = tile.gridElement.position;
            if (objects[cell.X, cell.Y] is { } id)
            {
                GameServices.Entity.CreateCampObject(id, cell);
            }
        }

        var openLands = playerContext.PlayerData().unlockedLands.indices;
        openLands.Add(index);
        land.isDestroyed = true;
        GameServices.Data.SaveCampData();
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.FOG_DISSIPATING, 1, 1);
        // Tests for exactly two, so the popup comes with the second recorded land and not again
        // with the third.
        if (openLands.Count == 2)
        {
            RateUsPopup.Open();
        }
    }
}
