using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// A gesture that the hand shows: "tap", "double tap" or "drag" with what it is made on, or "merge". It looks for its target
/// when asked and follows it from then on.
/// </summary>
public sealed class TutorialGesture
{
    private const float Edge = .04f;

    private readonly string[] targets;
    private readonly bool isMerge;
    private Func<Vector2>? from;
    private Func<Vector2>? to;

    public TutorialGesture(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        (Taps, targets) = words switch
        {
            ["tap", .. var what] => (1, [string.Join(' ', what)]),
            ["double", "tap", .. var what] => (2, [string.Join(' ', what)]),
            ["drag", var what, var where] => (0, [what, where]),
            ["merge", .. var kind] => (0, kind),
            _ => throw new FormatException($"'{text}' is no gesture: use tap, double tap, drag or merge."),
        };
        isMerge = words[0] == "merge";
    }

    /// <summary>0 for a drag.</summary>
    public int Taps { get; }

    /// <summary>What is dragged.</summary>
    public string? Picture { get; private set; }

    /// <summary>What it is made on first: an object, or a place of the interface.</summary>
    public string? Target => isMerge ? null : targets[0];

    /// <summary>All that its author names.</summary>
    public IReadOnlyList<string> Targets => targets;

    public bool HasTarget => from is not null;

    /// <summary>Whether the player can see where it begins.</summary>
    public bool IsSeen => HasTarget && Stage.Current.Display.Size is var size && Points.Start is var start
        && start.X > Edge * size.X && start.X < (1f - Edge) * size.X && start.Y > Edge * size.Y && start.Y < (1f - Edge) * size.Y;

    /// <summary>Where it begins and ends, in pixels of the display.</summary>
    public (Vector2 Start, Vector2 End) Points => from is null ? default : (from(), (to ?? from)());

    public static bool IsKnown(string text)
    {
        try
        {
            return new TutorialGesture(text).Taps >= 0;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>False when there is nothing to make it on.</summary>
    public bool FindTarget()
    {
        (from, to, Picture) = (null, null, null);
        if (isMerge)
        {
            if (MergeExample.Find(targets is ["grey"], targets is [not "grey"] ? targets[0] : null) is { } example)
            {
                (from, to) = (InWorld(() => example.From), InWorld(() => example.To));
                Picture = ConfigManager.GetConfigEntity(example.Mover)!.info.image;
            }
        }
        else if (targets.Length == 1)
        {
            from = Locate(targets[0], out _);
        }
        else if (Locate(targets[0], out var mover) is { } start && Locate(targets[1], out _) is { } end)
        {
            (from, to) = (start, end);
            Picture = mover is null ? null : ConfigManager.GetConfigEntity(mover)!.info.image;
        }

        return HasTarget;
    }

    private static Func<Vector2>? Locate(string target, out GameEntity? found)
    {
        found = null;
        if (target == "floor")
        {
            return LevelTargets.FindFloor() is { } place ? InWorld(() => place) : null;
        }

        if (TutorialPlace.Find(target) is { } lit)
        {
            return () => lit.Area.Min + ((lit.Area.Max - lit.Area.Min) * new Vector2(.8f, .45f));
        }

        if (FindNearest(target) is not { } entity)
        {
            return null;
        }

        found = entity;
        var last = Place(entity);
        return InWorld(() => last = entity is { isEnabled: true, hasPosition: true } ? Place(entity) : last);
    }

    private static Vector2 Place(GameEntity entity) => entity.position.value.Flat() + new Vector2(0f, .25f);

    private static Func<Vector2> InWorld(Func<Vector2> place) => () => Stage.Current.Camera?.WorldToScreen(place()) ?? default;

    /// <summary>The living one nearest to the middle of the view.</summary>
    private static GameEntity? FindNearest(string target)
    {
        var (objectId, chainId, tag) = TutorialWords.Object(target.Split(' '));
        var middle = Stage.Current.Camera?.Position ?? default;
        GameEntity? nearest = null;
        foreach (var entity in Contexts.sharedInstance.game.GetGroup(GameMatcher.AllOf(GameMatcher.Id, GameMatcher.Position).NoneOf(GameMatcher.DeadObject, GameMatcher.Destroyed)))
        {
            if ((entity.isCampObject ? entity.IsOnBoard() : entity.hasEnemy)
                && TutorialHelper.CheckObjectDefinition(entity.id.value, objectId, chainId, tag)
                && (nearest is null || Vector2.Distance(entity.position.value.Flat(), middle) < Vector2.Distance(nearest.position.value.Flat(), middle)))
            {
                nearest = entity;
            }
        }

        return nearest;
    }
}
