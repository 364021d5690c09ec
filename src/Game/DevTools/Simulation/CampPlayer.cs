/*
 * Drives the camp through simulated touches. Play moves the running gesture on by one step per
 * call and, once it has ended and the rest is over, asks Decide for the next. Decide goes through
 * a fixed list of attempts and takes the first gesture it gets; some attempts only set a flag or
 * create an entity and return null, so the later ones still run in the same decision. Attempts are
 * counted per entity in failures, which shuts out an object after three until MakeRoom clears the
 * counts.
 */
using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Shadeforge.Camp;
using Quorvel.Shadeforge.Data;
using Quorvel.Shadeforge.Level;
using Quorvel.UI;

namespace Quorvel.Shadeforge.DevTools;

/// <summary>
/// Plays the camp as a sensible person does: closes what is in the way, opens and collects, merges, sends minions out,
/// buys with sense and plays a level when there is energy. One decision at a time, each a gesture of the hand.
/// </summary>
public sealed class CampPlayer(Stage stage, int seed)
{
    /// <summary>
    /// Hand.Zoom reads the sign as direction and the size as count, so this is twelve scrolls of
    /// -1, one per frame.
    /// </summary>
    private const float Zoom = -12f;
    /// <summary>
    /// Limits egg buying only while the gold storage is not full; see Buy.
    /// </summary>
    private const int MostMinions = 8;
    /// <summary>
    /// Reserve of empty cells. Below it no chest is opened and no minion sent, and MakeRoom starts
    /// to sell.
    /// </summary>
    private const int RoomToKeep = 5;
    private const float SecondsBetweenLevels = 60f;

    private readonly RandomSource random = new(seed);
    private readonly Contexts contexts = Contexts.sharedInstance;
    private readonly Hand hand = new(stage, Contexts.sharedInstance.game);
    /// <summary>
    /// Counts attempts, not proven failures: the number goes up when a gesture is chosen, before
    /// its outcome is known.
    /// </summary>
    private readonly Dictionary<GameEntity, int> failures = [];

    private IEnumerator? gesture;
    private float rest = 2f;
    private float sinceLevel;
    private bool hasZoomed;

    /// <summary>Seconds between two gestures.</summary>
    public float Pace { get; init; } = .8f;

    /// <summary>Nothing was touched for a while.</summary>
    public bool IsResting => gesture is null && rest > 0f;

    private GameContext Game => contexts.game;

    private PlayerEntity Player => contexts.player.playerDataEntity!;

    private EntityGrid Grid => CampBoard.Grid!;

    /// <summary>Call it before each frame.</summary>
    public void Play(float seconds)
    {
        sinceLevel += seconds;
        if (gesture is not null)
        {
            if (gesture.MoveNext())
                return;
            gesture = null;
            // Varies the pause around Pace: with .8 it lasts between .48 and 1.12 seconds.
            rest = Pace * random.Float(.6f, 1.4f);
        }

        rest -= seconds;
        // The rest also runs down outside the camp, so a decision can follow at once when the camp
        // state returns.
        if (rest <= 0f && Game.hasCampSession && !Game.hasChangeGameState && Game.gameState.currentState == GameState.Camp)
        {
            // The gesture is only created here; its first step runs on the next call.
            gesture = Decide();
            if (gesture is null)
                rest = Pace;
        }
    }

    private IEnumerator? Decide()
    {
        if (!hasZoomed)
        {
            hasZoomed = true;
            return hand.Zoom(Zoom);
        }

        // The order is the priority, since ?? evaluates its right side only after a null.
        // OpenLand, Feed, Buy and PlayLevel return null on every path, so they act in passing and
        // never end the chain. MakeRoom comes last and is reached only when nothing was found to
        // touch.
        return ClosePopup() ?? OpenLand() ?? Collect() ?? Merge() ?? WakeOrb() ?? Feed() ?? SendMinion() ?? Buy() ?? PlayLevel() ?? MakeRoom();
    }

    private IEnumerator? ClosePopup()
    {
        // The list pattern needs at least one element, so without an open popup the chain moves
        // on.
        if (UIManager.Instance is not { } ui || ui.GetPopups() is not [.., var id])
            return null;
        var buttons = new List<Button>();
        foreach (var (_, layer) in ui.PopupLayer.Layers)
            layer.CollectInChildren(buttons, includeInactive: false);
        if (buttons.FindLast(button => button.IsInteractable) is not { Node: RectNode node })
            return null;
        // The position is asked for again at press and at lift, so the finger follows a button
        // that is still moving.
        return hand.Tap(() => node.PointAt(new Vector2(.5f)));
    }

    private IEnumerator? OpenLand()
    {
        foreach (var land in Game.GetGroup(GameMatcher.AllOf(GameMatcher.LockedLand, GameMatcher.Unlockable)))
            land.isUnlock = true;
        return null;
    }

    /// <summary>Bubbles, chests, money and full machines.</summary>
    private IEnumerator? Collect()
    {
        // Counted once for the whole scan, which ends at the first object worth a tap.
        var room = FreeCells();
        foreach (var entity in Live())
        {
            var config = ConfigManager.GetConfigEntity(entity);
            if (entity.hasBubble && room > 0)
                return TapOn(entity);
            // With exactly five free cells a chest is still opened, while a machine further down
            // needs at least six.
            if (config is { hasObjectTag: true } && config.objectTag.tags.Contains("Chest") && room >= RoomToKeep)
                return TapOn(entity, 2);
            // Money stays on the board while three of its kind could merge, or while the storage
            // for its currency is full.
            if (config is { hasObjectActionConfig: true } && config.objectActionConfig.tap is { Length: > 0 } && !IsWorthMerging(entity) && Pays(config))
                return TapOn(entity);
            if (entity.hasGenerator && entity.generator.actionStorage.Count > 0 && room > RoomToKeep)
                return TapOn(entity);
        }

        return null;
    }

    /// <summary>
    /// Only the first tap action counts, and in it the first entry that is a currency decides.
    /// Content without any currency gives false. The caller has to make sure that tap is not empty.
    /// </summary>
    private static bool Pays(ConfigEntity config)
    {
        foreach (var (currency, _) in ActionExtensions.GetActionContent(config.objectActionConfig.tap![0]))
        {
            if (ConfigManager.GetConfigEntity(currency) is { hasCurrencyConfig: true })
                return !GameServices.Wallet.IsStorageFull(currency);
        }

        return false;
    }

    /// <summary>
    /// The count includes the entity itself, so two others are enough.
    /// </summary>
    private bool IsWorthMerging(GameEntity entity) => MergeRules.CanMerge(entity) && Live().Count(other => other.id.value == entity.id.value) >= 3;

    /// <summary>Brings a third one to two that touch, or a second one to the first. Grey ones count: they heal their ground.</summary>
    private IEnumerator? Merge()
    {
        // A kind needs one living member, because dead ones cannot be dragged. Kinds with dead
        // members come first, as true sorts above false when descending, and the rest of the order
        // is random.
        var kinds = Game.GetGroup(GameMatcher.CampObject)
            .Where(entity => entity.hasGridElement && MergeRules.IsFree(entity) && MergeRules.CanMerge(entity) && !IsFogged(entity) && Tries(entity) < 3)
            .GroupBy(entity => entity.id.value)
            .Where(kind => kind.Count() >= 3 && kind.Any(entity => !entity.isDeadObject))
            .OrderByDescending(kind => kind.Any(entity => entity.isDeadObject))
            .ThenBy(_ => random.Float(0f, 1f));
        foreach (var kind in kinds)
        {
            var all = kind.ToList();
            // First choice is a pair that already touches, because one more piece beside either of
            // them makes three.
            foreach (var first in all)
            {
                var second = all.Find(other => other != first && Touch(first, other));
                if (second is not null && MoveTo(all, [first, second]) is { } merge)
                    return merge;
            }

            // Without a usable pair, a second piece is brought next to a single one, so that a
            // later decision can find them as a pair. Dead pieces serve as anchors first, since
            // the others have to come to them.
            foreach (var first in all.OrderByDescending(entity => entity.isDeadObject))
            {
                if (MoveTo(all, [first]) is { } approach)
                    return approach;
            }
        }

        return null;
    }

    private IEnumerator? MoveTo(List<GameEntity> kind, GameEntity[] anchors)
    {
        foreach (var anchor in anchors)
        {
            // The same four sides that Touch accepts; a diagonal cell would not count as touching.
            foreach (var way in (Vector2Int[])[new(1, 0), new(-1, 0), new(0, 1), new(0, -1)])
            {
                var cell = anchor.gridElement.position + way;
                if (!GridHasRoom(cell))
                    continue;
                // Picks the nearest by steps along the axes: from (1, 3) to (4, 2) is 3 + 1 = 4.
                // The "is var d" pattern always matches and only names the difference, so the 0 is
                // never used.
                var mover = kind.Where(entity => !entity.isDeadObject && !anchors.Contains(entity) && entity.isDraggable)
                    .MinBy(entity => (entity.gridElement.position - cell) is var d ? Math.Abs(d.X) + Math.Abs(d.Y) : 0);
                // Who may move does not depend on the cell, so if nobody fits here, trying other
                // cells is pointless.
                if (mover is null)
                    return null;
                // Counted before the drag, so a piece whose merge does not come about is dropped
                // after three attempts.
                failures[mover] = Tries(mover) + 1;
                return Reach(mover, () => hand.Drag(mover, Grid.Presenter.GetWorldPosition(cell)));
            }
        }

        return null;
    }

    private IEnumerator? WakeOrb()
    {
        // An orb is spent only while there is dead ground that is not locked.
        if (Game.GetGroup(GameMatcher.DeadTile.NoneOf(GameMatcher.LockedTile)).Count == 0)
            return null;
        return Live().FirstOrDefault(entity => entity.id.value.StartsWith("orb_ground_", StringComparison.Ordinal)) is { } orb ? TapOn(orb, 2) : null;
    }

    private IEnumerator? Feed()
    {
        foreach (var machine in Live().Where(entity => entity.hasGenerator && entity.generator.requirements is { Count: > 0 } && entity.CanGenerate() && !entity.hasGenerating))
        {
            // Every required food must be in stock in full: with 2 needed and 1 there, the machine
            // is left alone.
            if (machine.generator.requirements!.All(food => machine.CountFood(food.Key) >= food.Value))
                machine.isFillGenerator = true;
        }

        return null;
    }

    private IEnumerator? SendMinion()
    {
        if (FreeCells() < RoomToKeep)
            return null;
        // DefaultIfEmpty yields 0 when no minion is available, so Max does not throw and plants
        // that need stamina fall out below.
        var strongest = Game.GetGroup(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available)).Select(minion => minion.harvester.currentStamina).DefaultIfEmpty().Max();
        var plants = Live().Where(entity => entity.isHarvestable && !entity.hasAssignedHarvester && !IsCrowded(entity)
            && ConfigManager.GetConfigEntity(entity)!.harvestableConfig.requiredStamina <= strongest).ToList();
        return plants.Count == 0 ? null : TapOn(plants[random.Int(0, plants.Count)], 2);
    }

    /// <summary>More of the same would only fill the board.</summary>
    private bool IsCrowded(GameEntity plant) => Live().Count(other => other.id.value == plant.id.value) > 12;

    private IEnumerator? Buy()
    {
        var minions = Game.GetGroup(GameMatcher.Harvester).Count;
        // Full gold storage allows all three wishes in this order, whatever the number of minions.
        // Otherwise only an egg is wanted, and only below eight minions.
        string[] wishes = GameServices.Wallet.IsStorageFull("gold") ? ["vault_1", "minion_egg", "bench"] : minions < MostMinions ? ["minion_egg"] : [];
        foreach (var id in wishes)
        {
            var config = ConfigManager.GetConfigEntity(id)!;
            if (ShopHelper.IsUnlock(config) && GameServices.Wallet.CanAfford(config.objectConfig.buyCostCurrency!, ShopHelper.GetBuyCost(id)) && FreeCells() > RoomToKeep)
            {
                // The purchase is an action entity, not a gesture. Returning here keeps it to one
                // purchase per decision.
                contexts.action.CreateEntity().AddBuyObject(id, "shop");
                return null;
            }
        }

        return null;
    }

    private IEnumerator? PlayLevel()
    {
        // Play is called only once the time and the room suffice, and the clock restarts only if
        // it returns true. After a refusal the next decision that gets this far asks again.
        if (sinceLevel > SecondsBetweenLevels && FreeCells() > RoomToKeep && PlayWithoutLevels.Play())
            sinceLevel = 0f;
        return null;
    }

    /// <summary>A full board is sold off from the cheap end.</summary>
    private IEnumerator? MakeRoom()
    {
        // Gives the objects shut out after three attempts a new chance, before Live is read below.
        failures.Clear();
        if (FreeCells() >= RoomToKeep)
            return null;
        // One object goes per decision, and those without a positive sell price are passed over.
        var cheapest = Live().Where(entity => entity.hasGridElement && ConfigManager.GetConfigEntity(entity) is { hasObjectConfig: true, objectConfig.sellCost: > 0 })
            .MinBy(entity => ConfigManager.GetConfigEntity(entity)!.objectConfig.sellCost);
        if (cheapest is not null)
            cheapest.isSellObject = true;
        return null;
    }

    /// <summary>
    /// Runs its filter anew at each enumeration, so a changed attempt count shows in the next use.
    /// </summary>
    private IEnumerable<GameEntity> Live() => Game.GetGroup(GameMatcher.CampObject)
        .Where(entity => !entity.isDeadObject && !entity.hasBubbled && entity.hasPosition && MergeRules.IsFree(entity) && Tries(entity) < 3);

    private int Tries(GameEntity entity) => failures.GetValueOrDefault(entity);

    private int FreeCells() => Game.GetGroup(GameMatcher.Empty).Count;

    private bool GridHasRoom(Vector2Int cell) => Grid.IsOpen(cell) && !Grid.Get(CampBoard.Objects, cell, out _);

    private bool IsFogged(GameEntity entity) => Grid.Get(CampBoard.Tiles, entity.gridElement.position, out var tile) && tile.hasLockedTile;

    private static bool Touch(GameEntity a, GameEntity b)
    {
        var way = a.gridElement.position - b.gridElement.position;
        return Math.Abs(way.X) + Math.Abs(way.Y) == 1;
    }

    /// <summary>
    /// Deliberately no iterator: the attempt is counted when the gesture is chosen, not when it
    /// first moves.
    /// </summary>
    private IEnumerator TapOn(GameEntity entity, int times = 1)
    {
        failures[entity] = Tries(entity) + 1;
        return Reach(entity, () => hand.TapOn(entity, times));
    }

    /// <summary>Brings the object into view first, when it is not.</summary>
    private IEnumerator Reach(GameEntity entity, Func<IEnumerator> then)
    {
        // Gives up panning after twelve drags, and stops early when the entity vanishes on the
        // way.
        for (var i = 0; i < 12 && entity is { isEnabled: true, hasPosition: true } && !hand.IsInReach(hand.ScreenOf(entity)); i++)
        {
            var middle = stage.Display.Size / 2f;
            var way = middle - hand.ScreenOf(entity);
            var longest = stage.Display.Size.X * .35f;
            // Dragging the ground by this way carries the object towards the middle. On a display
            // 1000 wide a distance of 900 is cut to 350 per drag.
            var pan = hand.Pan(BareGround(middle), way.Length() > longest ? Vector2.Normalize(way) * longest : way);
            while (pan.MoveNext())
                yield return null;
        }

        // Panning takes many frames, in which the entity may have gone.
        if (entity is not { isEnabled: true, hasPosition: true })
            yield break;
        // Started only now, so the finger positions come from the view after panning.
        var gestureThen = then();
        while (gestureThen.MoveNext())
            yield return null;
    }

    /// <summary>
    /// Looks for a point at least 55 pixels from every camp object, so that the drag takes hold of
    /// the ground and not of an object. After 60 misses it settles for the given point.
    /// </summary>
    private Vector2 BareGround(Vector2 near)
    {
        for (var i = 0; i < 60; i++)
        {
            var point = near + (random.PointInCircle() * stage.Display.Size.X * .4f);
            if (hand.IsInReach(point) && !Game.GetGroup(GameMatcher.CampObject).Any(entity => entity.hasPosition && Vector2.Distance(hand.ScreenOf(entity), point) < 55f))
                return point;
        }

        return near;
    }
}
