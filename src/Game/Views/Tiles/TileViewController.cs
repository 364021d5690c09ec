/*
 * Ties the entity of one cell to its ground, healing bar and fog. Show sets these up, and the
 * listener methods pass on later changes. Healing reaches the ground late: the removal of the dead
 * tile only moves the bar, and CaughtUp then clears showsDead. As each cell reads the state of its
 * neighbours, a change of grey or the lifting of fog redraws the nine cells around it.
 */
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Shows a cell of the camp's land: its ground, how far it is healed, and the fog over it.</summary>
public sealed class TileViewController(TileHealing healing, TileFog fog)
    : BaseViewController, IDeadTileListener, IDeadTileRemovedListener, ILockedTileListener, ILockedTileRemovedListener, ITappedListener
{
    private CampTile? campTile;
    /// <summary>
    /// Remembered because the removal handler needs the land's index and is not given it.
    /// </summary>
    private int lockedIndex;

    /// <summary>A healed tile stays grey until its bar is full.</summary>
    private bool showsDead;

    public override void Show(Entity entity)
    {
        base.Show(entity);
        var tile = gameEntity!;
        showsDead = tile.hasDeadTile;
        if (showsDead)
        {
            healing.Begin(tile.deadTile.remainingOrbs, tile.deadTile.requiredOrbs);
        }

        ShowFog(tile);
        var tileAsset = SceneObjectPool.Instance.GetObject(tile.id.value);
        tileAsset.Parent = Node;
        tileAsset.Active = true;
        campTile = tileAsset.Get<CampTile>();
        UpdateGround();
    }

    public override void ResetView()
    {
        // Takes the cloud out of the shared still picture before the view is reset.
        fog.SetStill(false);
        SceneObjectPool.Instance.PoolObject(campTile?.Node);
        campTile = null;
        base.ResetView();
    }

    public void OnDeadTile(GameEntity entity, int remainingOrbs, int required)
    {
        SetDead(true);
        healing.Continue(remainingOrbs, required);
    }

    /// <summary>
    /// Only sends the bar to its end; the ground turns living in OnHealingCaughtUp, at once if
    /// nothing was required.
    /// </summary>
    public void OnDeadTileRemoved(GameEntity entity) => healing.Complete();

    public void OnLockedTile(GameEntity entity, int fogIndex)
    {
        ShowFog(entity);
        UpdateGround();
    }

    public void OnLockedTileRemoved(GameEntity entity)
    {
        // Its end is heard before the land itself is gone.
        var land = Contexts.sharedInstance.game.GetEntityWithLockedLand(lockedIndex);
        fog.Part(land is { hasPosition: true } ? land.position.value.Flat() : position.Flat());
        UpdateGroundAround();
    }

    public void OnTapped(GameEntity entity) => healing.ShowBriefly();

    protected override void OnWake() => healing.CaughtUp += OnHealingCaughtUp;

    protected override void OnReset() => (lockedIndex, showsDead) = (0, false);

    private void OnHealingCaughtUp()
    {
        // The bar also catches up after partial healing, say from 6 to 4 of 10 orbs left; the dead
        // tile is still there then, and the ground stays grey.
        if (gameEntity is { hasDeadTile: false })
        {
            SetDead(false);
            GameServices.VFX.Play("Prefabs/Effects/TileHealed", position.Flat());
        }
    }

    private void ShowFog(GameEntity tile)
    {
        if (tile.hasLockedTile)
        {
            lockedIndex = tile.lockedTile.fogIndex;
        }

        fog.Show(tile.hasLockedTile, tile.hasGridElement ? tile.gridElement.position : Vector2Int.Zero);
    }

    private void SetDead(bool isDead)
    {
        // Every OnDeadTile comes through here, so an unchanged state must not redraw nine cells.
        if (showsDead == isDead)
        {
            return;
        }

        showsDead = isDead;
        UpdateGroundAround();
    }

    /// <summary>What the ground looks like depends on its neighbours too.</summary>
    private void UpdateGroundAround()
    {
        for (var x = -1; x <= 1; x++)
        {
            for (var y = -1; y <= 1; y++)
            {
                (NeighbourAt(x, y) is { hasView: true } neighbour ? neighbour.view.controller as TileViewController : null)?.UpdateGround();
            }
        }
    }

    private void UpdateGround()
    {
        if (campTile is null || gameEntity is not { hasTile: true, hasGridElement: true, tile.adjacents: { } adjacents })
        {
            return;
        }

        // Hidden needs this cell and all eight around it locked; a cell at the board's edge lacks
        // neighbours and so is never hidden.
        var (meetsDead, isHidden) = (false, gameEntity.hasLockedTile);
        for (var x = -1; x <= 1; x++)
        {
            for (var y = -1; y <= 1; y++)
            {
                var neighbour = NeighbourAt(x, y);
                meetsDead |= neighbour is not null && IsShownDead(neighbour);
                isHidden &= neighbour is { hasLockedTile: true };
            }
        }

        fog.SetStill(gameEntity.hasLockedTile && IsBehindFog());
        campTile.UpdateTile(adjacents, gameEntity.gridElement.position, showsDead, meetsDead, isHidden);
    }

    /// <summary>Also where fog lies farther left in front of the same row: drifting clouds cover still ones, so none may drift behind them.</summary>
    private bool IsBehindFog()
    {
        // Walks left along the locked row until a cell is open or missing. With fog at x 0, -1 and
        // -2 and also below -2, all three clouds are still.
        for (var x = 0; NeighbourAt(x, 0) is { hasLockedTile: true }; x--)
        {
            if (NeighbourAt(x, -1) is { hasLockedTile: true })
            {
                return true;
            }
        }

        return false;
    }

    private GameEntity? NeighbourAt(int x, int y)
    {
        var cell = gameEntity!.gridElement.position;
        return CampBoard.Grid is { } grid && grid.Get(CampBoard.Tiles, new Vector2Int(cell.X + x, cell.Y + y), out var tile) ? tile : null;
    }

    /// <summary>
    /// The view's state comes first because it lags behind the component while the bar fills;
    /// without such a view the component decides.
    /// </summary>
    private static bool IsShownDead(GameEntity tile) =>
        tile.hasView && tile.view.controller is TileViewController view ? view.showsDead : tile.hasDeadTile;
}
