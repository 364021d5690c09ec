/*
 * Runs a cycle on elapsed: a pause of 2.5 seconds, then 1.9 seconds in which hand and ghost move
 * from start to end. FindDrag chooses the way at the moment the pause ends. A finger on the screen
 * sets the cycle back to its beginning. Once the discovery book holds an object, Step hides both
 * pictures and disables the component.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;

namespace Quorvel.Shadeforge;

/// <summary>Until the player has found something new, a hand shows now and then which drag makes a merge.</summary>
public sealed class FirstMergeHint : SceneComponent, IStepped
{
    private const float Pause = 2.5f;
    private const float WayTime = 1.1f;
    private const float ShowTime = 1.9f;
    private const float FadeTime = .25f;

    private static readonly Vector2 handPlace = new(.45f, -.1f);

    private readonly List<GameEntity> partners = [];
    private SpriteRenderer hand = null!;
    private SpriteRenderer ghost = null!;
    private Vector2 start;
    private Vector2 end;
    private float elapsed;

    public void Step()
    {
        if (Contexts.sharedInstance.player.playerDataEntity is { hasDiscoveryBook: true, discoveryBook.discoveredObjects.Count: > 0 })
        {
            Show(0f);
            Enabled = false;
            return;
        }

        var before = elapsed;
        elapsed = Stage.Pointers.Fingers.Count > 0 ? 0f : elapsed + Stage.Clock.DeltaTime;
        // True only in the step that crosses the pause, so the costly search runs once in a cycle
        // and not in each frame. If it finds nothing, a new pause begins.
        if (before < Pause && elapsed >= Pause && !FindDrag())
        {
            elapsed = 0f;
        }

        var time = elapsed - Pause;
        if (time >= ShowTime)
        {
            (elapsed, time) = (0f, 0f);
        }

        // Fades in and out over .25 seconds: .1 seconds after the start or before the end gives
        // .4. During the pause time is negative, which clamps to 0 and hides both.
        Show(Math.Clamp(MathF.Min(time, ShowTime - time) / FadeTime, 0f, 1f));
        // The way begins after the fade and takes 1.1 seconds, so at .8 it is half done and at
        // 1.35 the hand has arrived.
        Node.Position = new Vector3(
            Vector2.Lerp(start, end, Easing.Interpolate(Math.Clamp((time - FadeTime) / WayTime, 0f, 1f), Easing.Functions.QuadraticEaseInOut)), 0f);
    }

    protected override void OnWake()
    {
        // Both hang on this node, so Step moves them together; the ghost gets its sprite in
        // FindDrag.
        ghost = AddPicture("Ghost", new SpriteRenderer { Layer = DrawLayer.Effect }, Vector2.Zero);
        hand = AddPicture("Hand", new SpriteRenderer("Icons@hand") { Layer = DrawLayer.Effect, Order = 1, Size = new Vector2(.9f, .97f) }, handPlace);
        Show(0f);
    }

    private SpriteRenderer AddPicture(string name, SpriteRenderer picture, Vector2 place)
    {
        var node = new SceneNode(name) { Parent = Node, Position = new Vector3(place, 0f) };
        picture.Alpha = 0f;
        return node.Add(picture);
    }

    private void Show(float alpha)
    {
        hand.Alpha = alpha;
        ghost.Alpha = alpha * .6f;
    }

    /// <summary>The shortest way on which an object meets two of its kind.</summary>
    private bool FindDrag()
    {
        if (!CampBoard.TryGet(out var grid))
        {
            return false;
        }

        var game = Contexts.sharedInstance.game;
        var shortest = float.MaxValue;
        foreach (var mover in game.GetGroup(GameMatcher.AllOf(GameMatcher.CampObject, GameMatcher.GridElement, GameMatcher.Draggable).NoneOf(GameMatcher.DeadObject)))
        {
            if (!mover.IsOnBoard() || !MergeRules.IsFree(mover) || !MergeRules.CanMerge(mover))
            {
                continue;
            }

            var from = CampCell.CentreOf(mover.gridElement.position);
            foreach (var tile in game.GetGroup(GameMatcher.Empty))
            {
                var to = CampCell.CentreOf(tile.gridElement.position);
                // Comparing the distance first spares the merge search for ways that could not
                // win. Of equal ways the first one found stays.
                if (Vector2.Distance(from, to) >= shortest)
                {
                    continue;
                }

                MergeSearch.OnBoard(grid, tile.gridElement.position, mover, partners);
                // The 1 is the moved object, which partners does not count.
                if (partners.Count + 1 < MergeSearch.SmallestGroup)
                {
                    continue;
                }

                (shortest, start, end) = (Vector2.Distance(from, to), from, to);
                // Set again with each shorter way, so the ghost ends up matching start and end.
                ghost.Sprite = SpriteManager.GetSprite(ConfigManager.GetConfigEntity(mover)!.info.image!);
            }
        }

        return shortest < float.MaxValue;
    }
}
