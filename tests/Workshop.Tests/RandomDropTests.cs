/*
 * Plays the camp at random for 4000 frames and keeps its own account of what the things on the
 * board are worth together. Make adds to the account, and CountSale subtracts after the frame in
 * which a sale was carried out. Merging must leave the sum as it is, so a thing lost or doubled
 * shows in the very frame where it happens. The seed is fixed, so a failure can be repeated.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Workshop.Tests;

public sealed class RandomDropTests : IDisposable
{
    private const int Width = 7;
    private const int Height = 6;

    private readonly CampGame game = new();
    private readonly RandomSource random = new(5);
    private GameEntity? held;
    /// <summary>
    /// Lives for one frame only: Sell sets it before the frame, CountSale clears it after.
    /// </summary>
    private (GameEntity Thing, int Worth)? sale;
    private int worth;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A crowded board with some dead ground, and a player who drops things anywhere, opens bubbles and sells, at uneven frames.
    /// </summary>
    [Fact]
    public void NothingIsEverLostOrDoubled()
    {
        game.AddBoard(Width, Height);
        game.Contexts.player.currency.limits.Clear();
        foreach (var cell in (Vector2Int[])[new(0, 0), new(4, 4), new(6, 5)])
        {
            game.Tile(cell).AddDeadTile(1, 1);
        }

        game.Add("press", 2, 2);
        // For the press just added.
        worth = 1;
        var mostBubbles = 0;
        for (var frame = 0; frame < 4000; frame++)
        {
            Play(frame % 12);
            game.Frame(random.Float(.005f, .05f));
            // Must come between the frame and the comparison, since only the frame decides whether
            // the sale took place.
            CountSale();
            CampRules.Check(game);
            Assert.Equal(worth, game.Objects.Sum(CampRules.Worth));
            Assert.Empty(game.Errors);
            mostBubbles = Math.Max(mostBubbles, game.Context.GetGroup(GameMatcher.Bubble).Count);
        }

        // Without merges and bubbles the account would balance too, and prove nothing.
        Assert.True(game.Context.campSession.data.mergeCount > 40 && mostBubbles > 0, $"The player was too tame: {game.Context.campSession.data.mergeCount} merges, {mostBubbles} bubbles.");
    }

    /// <summary>
    /// A round of twelve frames: pick up at 0, let go at 8, tap a bubble at 9, sell at 10 and 11
    /// while there is a bubble. In the other frames, and at 9 to 11 without a bubble, something new
    /// is made one time in four.
    /// </summary>
    private void Play(int moment)
    {
        var isFull = game.Context.GetGroup(GameMatcher.Bubble).Count > 0;
        if (moment == 0)
        {
            PickUp();
        }
        else if (moment == 8)
        {
            LetGo();
        }
        else if (moment == 9 && game.Context.GetGroup(GameMatcher.Bubble).FirstOrDefault() is { } bubble)
        {
            bubble.isTapped = true;
        }
        else if (moment >= 10 && isFull)
        {
            Sell();
        }
        else if (random.Int(0, 4) == 0)
        {
            Make();
        }
    }

    private void PickUp()
    {
        held = AnyObject();
        if (held == null)
        {
            return;
        }

        held.isPickUp = true;
        var alike = game.Objects.Where(entity => entity != held && entity.id.value == held.id.value).ToArray();
        // About half of the drops aim at a thing of the same id, if there is one. Purely random
        // drops would seldom merge.
        var target = alike.Length == 0 || random.Int(0, 2) == 0 ? AnyPoint() : alike[random.Int(0, alike.Length)].position.value.AsVector2();
        held.AddDragging(game.Context.camera.comp.WorldToScreen(target));
    }

    private void LetGo()
    {
        if (held != null)
        {
            game.LetGo(held);
        }

        held = null;
    }

    private void Make()
    {
        var made = GameServices.Entity.CreateCampObject(random.Int(0, 3) == 0 ? "tree_2" : "tree_1", AnyPoint());
        // A new thing may come inside a bubble. Then its worth is that of the last object the
        // bubble names, not of the bubble.
        worth += CampRules.Worth(made.hasBubble ? game.Context.GetEntityWithUniqueId(made.bubble.objectUids[^1])! : made);
    }

    private void Sell()
    {
        if (AnyObject() is not { hasBubble: false } sold)
        {
            return;
        }

        sold.isSellObject = true;
        // The worth is taken now, because the thing may be gone after the frame. The press counts
        // as 0, so the account expects no change from its sale.
        sale = (sold, sold.id.value == "press" ? 0 : CampRules.Worth(sold));
    }

    /// <summary>A merge of the same frame takes the thing first, and nothing is paid for it.</summary>
    private void CountSale()
    {
        // A thing that is gone was sold. One that is still there counts as sold too, unless it is
        // merging, for then its worth lives on in the result.
        if (sale is var (thing, price) && (!thing.isEnabled || !MergeRules.IsMerging(thing)))
        {
            worth -= price;
        }

        sale = null;
    }

    private GameEntity? AnyObject()
    {
        var objects = game.Objects.Where(entity => entity is { isDraggable: true, hasBubbled: false } && MergeRules.IsFree(entity)).ToArray();
        return objects.Length == 0 ? null : objects[random.Int(0, objects.Length)];
    }

    /// <summary>On the board or a little beside it.</summary>
    private Vector2 AnyPoint() => game.Grid.Presenter.GetWorldPosition(new Vector2Int(random.Int(-1, Width + 1), random.Int(-1, Height + 1)));
}
