/*
 * Turns the state of one camp tile into pictures: ground from a pool, a healing bar made on
 * demand, and a cloud. The tile's listeners start work by setting targets or timers and switching
 * the clock on; TileClock then calls Advance at each step until it answers false. What is shown
 * may trail the entity, as a healed tile looks dead until its bar has run out its animation.
 * Ground and fog depend on the neighbours, so changes of deadness and the lifting of fog refresh
 * the three by three cells around the tile, reaching each through its entity's view.
 */
using System.Globalization;
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Shadeforge.Camp;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>Shows a cell of the camp's land: its ground, how far it is healed, and the fog over it.</summary>
public sealed class TileViewController(SpriteRenderer cloud, TileClock clock)
    : BaseViewController, IDeadTileListener, IDeadTileRemovedListener, ILockedTileListener, ILockedTileRemovedListener, ITappedListener
{
    /// <summary>
    /// Share of the whole bar per second, so an empty bar fills in half a second.
    /// </summary>
    private const float HealingBarSpeed = 2f;
    private const float BarTime = 1f;
    /// <summary>
    /// Also the whole wait for a tile in the very middle of its land, where the distance adds
    /// nothing.
    /// </summary>
    private const float CloudFadeTime = .2f;

    /// <summary>The clouds begin to move before they are due.</summary>
    private const float PartingTime = .8f;

    /// <summary>Seconds after the unlocking, for each unit between the middle of the land and the tile.</summary>
    private const float RippleTime = .2f;

    private CampTile? campTile;
    private HealingBar? bar;
    /// <summary>
    /// A float, so that dividing the whole number of orbs by it keeps the fraction: 3 left of 12
    /// gives .25.
    /// </summary>
    private float requiredOrbs;
    private float currentRemainingOrbs;
    private float targetRemainingOrbs;
    private float barDisableTimer;
    /// <summary>
    /// Seconds until the cloud is gone; above zero only while the fog is lifting.
    /// </summary>
    private float cloudTimer;
    /// <summary>
    /// How long the visible fade lasts, or 0 while the cloud still waits for its turn.
    /// </summary>
    private float partingTime;
    private Vector2 landMiddle;
    private int lockedIndex;
    private bool isBarAnimating;
    private bool isCloudStill;

    /// <summary>A healed tile stays grey until its bar is full.</summary>
    private bool showsDead;

    /// <summary>It is healed, and its bar is on the way to say so.</summary>
    internal bool IsWaking => showsDead && gameEntity is { hasDeadTile: false };

    public override void RegisterListeners(Entity entity)
    {
        base.RegisterListeners(entity);
        var tile = (GameEntity)entity;
        tile.AddDeadTileListener(this);
        tile.AddDeadTileRemovedListener(this);
        tile.AddLockedTileListener(this);
        tile.AddLockedTileRemovedListener(this);
        tile.AddTappedListener(this);
    }

    /// <summary>
    /// Must mirror RegisterListeners, or the entity would go on calling a view that no longer shows
    /// it.
    /// </summary>
    public override void UnregisterListeners(Entity entity)
    {
        base.UnregisterListeners(entity);
        var tile = (GameEntity)entity;
        tile.RemoveDeadTileListener(this);
        tile.RemoveDeadTileRemovedListener(this);
        tile.RemoveLockedTileListener(this);
        tile.RemoveLockedTileRemovedListener(this);
        tile.RemoveTappedListener(this);
    }

    public override void Show(Entity entity)
    {
        base.Show(entity);
        var tile = gameEntity!;
        showsDead = tile.hasDeadTile;
        if (showsDead)
        {
            requiredOrbs = tile.deadTile.requiredOrbs;
            // Both are set alike, so a tile that is shown half healed starts there without an
            // animation.
            currentRemainingOrbs = targetRemainingOrbs = tile.deadTile.remainingOrbs / requiredOrbs;
        }

        cloud.FlipX = tile.hasGridElement && (tile.gridElement.position.X + tile.gridElement.position.Y) % 3 == 0;
        cloud.Enabled = tile.hasLockedTile;
        if (tile.hasLockedTile)
        {
            lockedIndex = tile.lockedTile.fogIndex;
        }

        var tileAsset = SceneObjectPool.Instance.GetObject(tile.id.value);
        tileAsset.Parent = Node;
        tileAsset.Active = true;
        campTile = tileAsset.Get<CampTile>();
        UpdateGround();
    }

    /// <summary>
    /// Gives back the borrowed bar and ground and takes the cloud out of the shared picture. With
    /// campTile null, a refresh asked for by a neighbour ends early in UpdateGround and leaves the
    /// pooled ground alone.
    /// </summary>
    public override void ResetView()
    {
        HideBar();
        SetCloudStill(false);
        SceneObjectPool.Instance.PoolObject(campTile?.Node);
        campTile = null;
        base.ResetView();
    }

    public void OnDeadTile(GameEntity entity, int remainingOrbs, int required)
    {
        // Comes first, as UpdateBar divides by it.
        requiredOrbs = required;
        SetDead(true);
        UpdateBar();
    }

    /// <summary>
    /// Leaves showsDead as it is: the bar runs to its end first, and AdvanceBar then calls Revive.
    /// </summary>
    public void OnDeadTileRemoved(GameEntity entity) => UpdateBar();

    public void OnLockedTile(GameEntity entity, int fogIndex)
    {
        cloud.Enabled = true;
        lockedIndex = fogIndex;
        UpdateGround();
    }

    public void OnLockedTileRemoved(GameEntity entity)
    {
        // Its end is heard before the land itself is gone.
        var land = Contexts.sharedInstance.game.GetEntityWithLockedLand(lockedIndex);
        landMiddle = land is { hasPosition: true } ? land.position.value.Flat() : position.Flat();
        // A tile 5 units from the middle gets 5 * .2 + .2 = 1.2 seconds: it waits .4, then parts
        // during the last .8. At 1 unit it gets .4 and parts at once.
        cloudTimer = (Vector2.Distance(position.Flat(), landMiddle) * RippleTime) + CloudFadeTime;
        partingTime = 0f;
        clock.Enabled = true;
        // This reaches the tile itself too, which takes its cloud out of the shared picture before
        // PartCloud moves and fades it.
        UpdateGroundAround();
    }

    public void OnTapped(GameEntity entity)
    {
        ShowBar();
        barDisableTimer = BarTime;
    }

    /// <summary>Runs only while a bar, a timer or the fog is under way. Answers whether it still is.</summary>
    internal bool Advance(float seconds)
    {
        if (isBarAnimating)
        {
            AdvanceBar(seconds);
        }

        if (barDisableTimer > 0f && (barDisableTimer -= seconds) <= 0f)
        {
            HideBar();
        }

        if (cloudTimer > 0f)
        {
            PartCloud(seconds);
        }

        // TileClock writes this answer into its Enabled, over anything set during the step, so
        // every kind of work that needs more steps must be named here.
        return isBarAnimating || barDisableTimer > 0f || cloudTimer > 0f;
    }

    protected override void OnReset()
    {
        bar = null;
        requiredOrbs = currentRemainingOrbs = targetRemainingOrbs = 0f;
        barDisableTimer = cloudTimer = partingTime = 0f;
        lockedIndex = 0;
        isBarAnimating = showsDead = false;
    }

    /// <summary>The fog opens from the middle of the land, and each cloud drifts away from there.</summary>
    private void PartCloud(float seconds)
    {
        if (cloudTimer <= PartingTime && partingTime == 0f)
        {
            partingTime = cloudTimer;
            var way = position.Flat() - landMiddle;
            // Normalizing a zero vector would give NaN, so the cloud in the middle only gets the
            // upward part.
            way = way == Vector2.Zero ? way : Vector2.Normalize(way);
            cloud.Motion = new FogParting((float)(Stage.Clock.Time % 3600.0), (1.3f * way) + new Vector2(0f, .4f), partingTime);
        }

        cloudTimer -= seconds;
        if (partingTime > 0f)
        {
            cloud.Alpha = MathF.Max(cloudTimer, 0f) / partingTime;
        }

        cloud.Enabled = cloudTimer > 0f;
    }

    private void UpdateBar()
    {
        var remaining = gameEntity is { hasDeadTile: true } tile ? tile.deadTile.remainingOrbs / requiredOrbs : 0f;
        // Nothing new to show, so a bar that is waiting to be hidden keeps its timer.
        if (MathF.Abs(targetRemainingOrbs - remaining) <= float.Epsilon)
        {
            return;
        }

        isBarAnimating = true;
        targetRemainingOrbs = remaining;
        // A hide left over from an earlier change must not take the bar away while it moves.
        barDisableTimer = 0f;
        ShowBar();
    }

    /// <summary>
    /// Only runs downwards: from .75 to .5, a step of .1 seconds gives .55 and the next is held at
    /// .5. A target above the current value is taken over in one step.
    /// </summary>
    private void AdvanceBar(float seconds)
    {
        currentRemainingOrbs -= seconds * HealingBarSpeed;
        if (targetRemainingOrbs > currentRemainingOrbs)
        {
            currentRemainingOrbs = targetRemainingOrbs;
            isBarAnimating = false;
            barDisableTimer = BarTime;
            if (gameEntity is { hasDeadTile: false })
            {
                Revive();
            }
        }

        ShowProgress();
    }

    private void Revive()
    {
        SetDead(false);
        GameServices.VFX.Play("Prefabs/Effects/TileHealed", position.Flat());
    }

    private void ShowBar()
    {
        if (bar is null)
        {
            var node = SceneObjectPool.Instance.GetObject("Prefabs/Tiles/HealingBar");
            node.Parent = Node;
            node.Active = true;
            bar = node.Get<HealingBar>();
        }

        ShowProgress();
        clock.Enabled = true;
    }

    private void ShowProgress()
    {
        // The count follows the animation: with 8 required and .25 remaining it reads 6/8.
        var healed = 1f - currentRemainingOrbs;
        bar?.Show(healed, string.Create(CultureInfo.InvariantCulture, $"{MathF.Round(healed * requiredOrbs)}/{requiredOrbs}"));
    }

    private void HideBar()
    {
        SceneObjectPool.Instance.PoolObject(bar?.Node);
        bar = null;
    }

    private void SetDead(bool isDead)
    {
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

    /// <summary>
    /// Looks at all nine cells, its own included. The ground is hidden only if each of them is
    /// locked; a cell off the board counts as open, so land at the rim stays visible.
    /// </summary>
    private void UpdateGround()
    {
        if (campTile is null || gameEntity is not { hasTile: true, hasGridElement: true, tile.adjacents: { } adjacents })
        {
            return;
        }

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

        SetCloudStill(gameEntity.hasLockedTile && IsBehindFog());
        campTile.UpdateTile(adjacents, gameEntity.gridElement.position, showsDead, meetsDead, isHidden);
    }

    /// <summary>Also where fog lies farther left in front of the same row: drifting clouds cover still ones, so none may drift behind them.</summary>
    private bool IsBehindFog()
    {
        // Walks left from this cell until the fog ends. With fog on cells 3 to 5 of a row and on
        // cell 3 of the row below, cell 5 is still too, though nothing lies before it.
        for (var x = 0; NeighbourAt(x, 0) is { hasLockedTile: true }; x--)
        {
            if (NeighbourAt(x, -1) is { hasLockedTile: true })
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Only the front of the fog drifts: the rest is many clouds, and nobody would see them move.</summary>
    private void SetCloudStill(bool isStill)
    {
        if (isCloudStill == isStill)
        {
            return;
        }

        isCloudStill = cloud.IsStill = isStill;
        if (isStill)
        {
            CampLand.Add(cloud);
        }
        else
        {
            CampLand.Remove(cloud);
        }
    }

    /// <summary>
    /// Null where the board has no tile or there is no grid yet. The shown entity must have a grid
    /// element.
    /// </summary>
    private GameEntity? NeighbourAt(int x, int y)
    {
        var cell = gameEntity!.gridElement.position;
        return CampBoard.Grid is { } grid && grid.Get(CampBoard.Tiles, new Vector2Int(cell.X + x, cell.Y + y), out var tile) ? tile : null;
    }

    /// <summary>
    /// Asks the view first, so that a neighbour keeps its fringe until the healed tile really
    /// changes its look; without such a view the entity's own state decides.
    /// </summary>
    private static bool IsShownDead(GameEntity tile) =>
        tile.hasView && tile.view.controller is TileViewController view ? view.showsDead : tile.hasDeadTile;
}
