using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// A gesture that the hand shows: "tap" or "double tap" with what it is made on, or "merge"; or several with "or"
/// between them, of which it shows the first that can be done. It looks for its target when asked and follows it from then on.
/// </summary>
public sealed class TutorialGesture
{
    /// <summary>Where the buttons are, as a part of the height.</summary>
    private const float LowerEdge = .2f;

    /// <summary>Where the fingertip lies on a part of the interface, so that the hand leaves its words free.</summary>
    private static readonly Vector2 fromBelow = new(.8f, .45f);
    private static readonly Vector2 fromAbove = new(.5f, .88f);

    private readonly Move[] moves;
    private Move move;
    private Func<Vector2>? from;
    private Func<Vector2>? to;

    public TutorialGesture(string text)
    {
        Text = text;
        moves = [.. text.Split(" or ").Select(Read)];
        move = moves[0];
        Targets = [.. moves.SelectMany(static move => move.Targets)];
    }

    /// <summary>As its author wrote it.</summary>
    public string Text { get; }

    /// <summary>0 for a merge, which is a drag.</summary>
    public int Taps => move.Taps;

    /// <summary>Whether the hand points down: the words of low buttons stand below them.</summary>
    public bool IsFromAbove => Taps == 1 && Points.Start.Y < LowerEdge * Stage.Current.Display.Height;

    /// <summary>What is dragged.</summary>
    public string? Picture { get; private set; }

    /// <summary>What it is made on first: an object, or a place of the interface.</summary>
    public string? Target => move.IsMerge ? null : move.Targets[0];

    /// <summary>All that its author names.</summary>
    public IReadOnlyList<string> Targets { get; }

    public bool HasTarget => from is not null;

    /// <summary>Whether the player can see all that it needs.</summary>
    public bool IsSeen { get; private set; }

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
    public bool FindTarget() => Array.Exists(moves, Find);

    private static Move Read(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return words switch
        {
            ["tap", .. var what] => new(1, [string.Join(' ', what)]),
            ["double", "tap", .. var what] => new(2, [string.Join(' ', what)]),
            ["merge"] => new(0, [], IsMerge: true),
            ["merge", .. var what] => new(0, [string.Join(' ', what)], IsMerge: true),
            _ => throw new FormatException($"'{text}' is no gesture: use tap, double tap or merge."),
        };
    }

    private bool Find(Move next)
    {
        (move, from, to, Picture, IsSeen) = (next, null, null, null, false);
        GameEntity? mover = null;
        if (next.IsMerge)
        {
            if (MergeExample.Find(next.Targets.FirstOrDefault()) is { } example)
            {
                (mover, from, to, IsSeen) = (example.Mover, InWorld(() => example.From), InWorld(() => example.To), example.IsSeen);
            }
        }
        else
        {
            from = Locate(next.Targets[0], next.Taps, out var tapped);
            IsSeen = IsInSight(tapped);
        }

        Picture = mover is null || !HasTarget ? null : ConfigManager.Of(mover).info.image;
        return HasTarget;
    }

    private static Func<Vector2>? Locate(string target, int taps, out GameEntity? found)
    {
        found = null;
        if (target == "floor")
        {
            return LevelTargets.FindFloor() is { } place ? InWorld(() => place) : null;
        }

        if (TutorialPlace.Find(target) is { } lit)
        {
            return () => lit.Area.Min + ((lit.Area.Max - lit.Area.Min) * (lit.Area.Min.Y < LowerEdge * Stage.Current.Display.Height ? fromAbove : fromBelow));
        }

        if (GestureTargets.FindNearest(target, taps) is not { } entity)
        {
            return null;
        }

        found = entity;
        var last = Place(entity);
        var spot = InWorld(() => last = entity is { isEnabled: true, hasPosition: true } ? Place(entity) : last);
        return entity.hasGenerator ? () => GeneratorContextUI.FindOver(entity) ?? spot() : spot;
    }

    /// <summary>Places of the interface always are.</summary>
    private static bool IsInSight(GameEntity? entity) => entity is null || GestureTargets.IsInSight(entity.position.value.Flat());

    private static Vector2 Place(GameEntity entity) => entity.position.value.Flat() + new Vector2(0f, .25f);

    private static Func<Vector2> InWorld(Func<Vector2> place) => () => Stage.Current.Camera?.WorldToScreen(place()) ?? default;

    private sealed record Move(int Taps, string[] Targets, bool IsMerge = false);
}
