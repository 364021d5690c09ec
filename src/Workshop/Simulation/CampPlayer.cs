/*
 * Drives a simulated player frame by frame. Play advances the clocks of the helpers and, when the
 * last gesture is over and the game is in the camp, starts Act. Act lets Pupil react, or closes a
 * popup, or asks Decide, which goes through the kinds of action in order of urgency and takes the
 * first that offers a gesture. Doing then steps that gesture over the following frames. The
 * helpers share one Hand and one ScreenReader. Idle and IsAtALoss let the caller see when the
 * player has run out of things to do.
 */
using System.Collections;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>
/// Plays the camp as a sensible person does, at a person's pace: reads and closes what is in the way, opens and collects,
/// merges, sends minions out, buys with sense and plays a level when there is energy.
/// </summary>
public sealed class CampPlayer
{
    private const string Orbs = "Life orbs";
    private const float Zoom = -12f;
    private const float Reading = 2.5f;
    /// <summary>
    /// Claims, levels, minions and machines want more than this many free cells, and MakeRoom sells
    /// at this number or below. With 6 free cells a machine is still tapped; with 5 it is not.
    /// </summary>
    private const int RoomToKeep = 5;

    /// <summary>With fewer free cells, what makes room comes first.</summary>
    private const int LittleRoom = 15;

    /// <summary>How often goods tempt more than the next merge; who only merged would never come to the goods.</summary>
    private const float CollectsFirst = .25f;

    private readonly GameContext game = Contexts.sharedInstance.game;
    private readonly RandomSource random;
    private readonly Hand hand;
    private readonly ScreenReader screen;
    private readonly ButtonHand buttons;
    private readonly BoardHand board;
    private readonly Errands errands;
    private readonly Treats treats;
    private readonly MergePlanner merges;
    private readonly Pupil pupil;
    private readonly CampHabits habits;
    private readonly Doing doing = new();

    public CampPlayer(Stage stage, int seed, Temper temper = Temper.Hurries, CampHabits? habits = null, bool playsLevels = false)
    {
        // The parameter is replaced along with the field, because the helpers below are given the
        // parameter and read it.
        this.habits = habits ??= CampHabits.Middling;
        random = new RandomSource(seed);
        hand = new Hand(stage, game);
        screen = new ScreenReader(stage);
        board = new BoardHand(stage, game, hand, random);
        // Looked is set by the object initializer after this constructor has run, so it must be
        // read when a button is looked for; handing it over here would pass null.
        buttons = new ButtonHand(hand, screen, (button, isThere) => Looked?.Invoke(button, isThere));
        pupil = new Pupil(stage, hand, screen, temper);
        errands = new Errands(buttons, random, habits) { Visit = playsLevels ? new LevelVisit(stage, pupil) : null };
        treats = new Treats(game, buttons, habits);
        merges = new MergePlanner(game, habits.SeesGreyThings);
        // This keeps Doing busy from the start, so the first Act waits until the view has been
        // zoomed.
        doing.Start(LookRound());
    }

    /// <summary>Told what the player decides to do.</summary>
    public Action<string>? Decided { get; init; }

    /// <summary>Told of each button that the player looks for, and whether it is there.</summary>
    public Action<string, bool>? Looked { get; init; }

    /// <summary>Nothing is touched.</summary>
    public bool IsResting => doing.IsPausing;

    /// <summary>Seconds since there was anything to do.</summary>
    public float Idle { get; private set; }

    /// <summary>Looked, and found nothing to do.</summary>
    public bool IsAtALoss { get; private set; }

    /// <summary>
    /// A change of state that is requested but not yet done counts as having left, so no new
    /// gesture begins on a camp that is about to go.
    /// </summary>
    private bool IsInCamp => game.hasCampSession && !game.hasChangeGameState && game.gameState.currentState == GameState.Camp;

    /// <summary>Call it before each frame.</summary>
    public void Play(float seconds)
    {
        // The clocks run on during gestures and outside the camp as well, since the patience of
        // BoardHand is measured by them.
        board.Time += seconds;
        errands.Time += seconds;
        treats.Time += seconds;
        Idle += seconds;
        // Leaving the camp holds back the next Act, but one that is under way is still stepped to
        // its end.
        if (!doing.IsBusy && IsInCamp)
        {
            doing.Start(Act());
        }

        doing.Step(seconds);
    }

    private IEnumerator LookRound()
    {
        yield return 2f;
        yield return hand.Zoom(Zoom);
    }

    private IEnumerator Act()
    {
        // The order matters: the board is considered when there is neither a reaction due nor a
        // popup in front.
        if (pupil.React() is { } reaction)
        {
            yield return reaction;
        }
        else if (screen.FrontPopup is { } popup)
        {
            yield return Reading;
            Decided?.Invoke($"closes {popup.Name}");
            if (screen.FindWayOut(popup) is { } button)
            {
                yield return hand.Tap(() => ScreenReader.MiddleOf(button));
            }
        }
        else if (Decide() is var (what, gesture))
        {
            // The pattern does not match null, so there is a gesture here. Idle begins again at
            // this point; reactions and closed popups let it run on.
            Decided?.Invoke(what);
            (Idle, IsAtALoss) = (0f, false);
            yield return gesture;
        }
        else
        {
            // Stays set until a later Decide finds something, also through reactions and popups in
            // between.
            IsAtALoss = true;
            yield return random.Float(1f, 3f);
        }

        // A look at what came of it, and a thought about what to do next.
        yield return random.Float(.8f, 2.5f) * habits.Pace;
        // At a Pace of 1.5 the pause above lasts 1.2 to 3.75, and in about 15 of 100 cases another
        // 3 to 9 follow.
        if (random.Float(0f, 1f) < .15f)
        {
            yield return random.Float(2f, 6f) * habits.Pace;
        }
    }

    private (string What, IEnumerator Gesture)? Decide()
    {
        var room = board.FreeCells;
        var hasRoom = room > RoomToKeep;
        // The first result that is not null wins and nothing after it is evaluated, so moving a
        // line changes what the player prefers and also how many random numbers are drawn. With 10
        // free cells merging comes right after the crew, and claims are still allowed; with 5,
        // claims and levels are out and MakeRoom may sell when nothing before it applies. Several
        // kinds appear twice: early under a condition, and later as a fallback.
        return errands.DirectCrew(room)
            ?? (room < LittleRoom ? Merge() : null)
            ?? (hasRoom ? errands.Claim() : null)
            ?? Open(room)
            ?? (hasRoom && game.campSession.data.mergeCount > 0 ? errands.PlayLevel() : null)
            ?? errands.Buy()
            ?? treats.Find()
            ?? (room < LittleRoom ? Collect(room) ?? WakeOrb() : null)
            ?? EmptyFed(room)
            ?? errands.Feed(board)
            ?? (random.Float(0f, 1f) < CollectsFirst ? Collect(room) : null)
            ?? PickForQuest(room)
            ?? (IsOrbWanted() ? WakeOrb() : null)
            ?? WakeOrb(isGrownOnly: true)
            ?? Merge()
            ?? Collect(room)
            ?? WakeOrb()
            ?? OpenBubble()
            ?? SendMinion(room)
            ?? MakeRoom(room)
            ?? (hasRoom ? errands.PlayLevel() : null);
    }

    /// <summary>Bubbles and chests.</summary>
    private (string What, IEnumerator Gesture)? Open(int room)
    {
        // Here a bubble waits for 15 free cells and a chest for 5. Decide asks OpenBubble again
        // further down without such a limit, when more pressing things are done.
        if (room >= LittleRoom && OpenBubble() is { } opening)
        {
            return opening;
        }

        return room >= RoomToKeep && board.Find(IsChest) is { } chest ? board.Tap(chest, 2) : null;
    }

    private (string What, IEnumerator Gesture)? OpenBubble() => board.Find(CanOpen) is { } bubble ? board.Tap(bubble, 1) : null;

    /// <summary>
    /// One held object that finds room is enough; an id without an entity is passed over.
    /// </summary>
    private bool CanOpen(GameEntity bubble) =>
        bubble.hasBubble && bubble.bubble.objectUids.Exists(uid => game.GetEntityWithUniqueId(uid) is { } held && bubble.FindRoomFor(held) is not null);

    /// <summary>
    /// Objects that an errand wants are kept out of the merges. The crew is considered when the
    /// planner has no move, and the two are then brought together with Bring, because a minion may
    /// not stay where it was.
    /// </summary>
    private (string What, IEnumerator Gesture)? Merge() =>
        merges.Find(entity => board.CanTry(entity) && !Errands.IsWanted(entity)) is { } move ? board.Drag(move)
        : CrewPlanner.Find(game, board.CanTry) is var (minion, other) ? board.Bring(minion, other)
        : null;

    /// <summary>Money and goods that will not soon be three, and what machines have ready.</summary>
    private (string What, IEnumerator Gesture)? Collect(int room)
    {
        // Two mergeable coins of a kind are tapped, while three are left for Merge. Count sees
        // live objects alone, so one that was tried too often does not add to the three.
        if (board.Find(entity => IsMoney(entity) && (!MergeRules.CanMerge(entity) || board.Count(entity.id.value) < 3)) is { } money)
        {
            return board.Tap(money, 1);
        }

        return room > RoomToKeep && board.Find(HasMade) is { } machine ? board.Tap(machine, 1) : null;
    }

    /// <summary>A machine that was fed stands still until it is emptied.</summary>
    private (string What, IEnumerator Gesture)? EmptyFed(int room) =>
        room > RoomToKeep && board.Find(static entity => HasMade(entity) && entity.generator.requirements is { Count: > 0 }) is { } machine
            ? board.Tap(machine, 1)
            : null;

    /// <summary>
    /// Without a dead tile that can be healed an orb is left alone. With isGrownOnly, orbs that can
    /// still merge are spared, so that they may grow first.
    /// </summary>
    private (string What, IEnumerator Gesture)? WakeOrb(bool isGrownOnly = false) =>
        game.GetGroup(GameMatcher.AllOf(GameMatcher.DeadTile, GameMatcher.Healable)).Count > 0
        && board.Find(entity => IsOrb(entity) && !(isGrownOnly && MergeRules.CanMerge(entity))) is { } orb
            ? board.Tap(orb, 2)
            : null;

    private static bool IsOrbWanted()
    {
        foreach (var quest in Contexts.sharedInstance.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.Quest, QuestMatcher.DoubleTapTracker)))
        {
            if (!quest.quest.data.isComplete && quest.doubleTapTracker.chainIds?.Contains(Orbs) == true)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>To the best plant; what picking uses up comes first, as it gives more than fruit.</summary>
    private (string What, IEnumerator Gesture)? SendMinion(int room, Func<GameEntity, bool>? isWanted = null)
    {
        // A minion without stamina does not count, even if it is available, and tapping a plant
        // would then be a wasted try.
        if (room <= RoomToKeep || !game.GetGroup(GameMatcher.AllOf(GameMatcher.Harvester, GameMatcher.Available)).Any(minion => minion.harvester.currentStamina > 0))
        {
            return null;
        }

        // Tuples compare from the left and true ranks above false, so a plant of level 1 without a
        // merge config beats one of level 5 that has it. Level decides among equals. Without a
        // filter the comparison with false lets each plant through.
        var plant = board.Live().Where(entity => entity is { isHarvestable: true, hasAssignedHarvester: false } && isWanted?.Invoke(entity) != false)
            .MaxBy(entity => (!ConfigManager.Of(entity).hasMergeConfig, Minions.LevelOf(entity)));
        return plant is null ? null : board.Tap(plant, 2);
    }

    private (string What, IEnumerator Gesture)? PickForQuest(int room)
    {
        // The first unfinished harvest quest decides; if no plant on the board suits it, the
        // choice falls through to the next step in Decide.
        var quest = Contexts.sharedInstance.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.Quest, QuestMatcher.HarvestTracker))
            .FirstOrDefault(static quest => !quest.quest.data.isComplete);
        return quest?.harvestTracker is { } wish
            ? SendMinion(room, plant => QuestHelper.IsValidObject(plant, wish.objectIds, wish.chainIds, wish.tags))
            : null;
    }

    /// <summary>A full board is sold off from the cheap end.</summary>
    private (string What, IEnumerator Gesture)? MakeRoom(int room)
    {
        if (room > RoomToKeep)
        {
            return null;
        }

        // A price of 0 also stands for a missing object config, so such objects are not offered
        // for sale.
        var cheapest = board.Live().Where(static entity => entity.hasGridElement && PriceOf(entity) > 0).MinBy(PriceOf);
        return cheapest is null ? null : ($"sells {cheapest.id.value}", board.Sell(cheapest, buttons));
    }

    private static double PriceOf(GameEntity entity) =>
        ConfigManager.GetConfigEntity(entity) is { hasObjectConfig: true } config ? config.objectConfig.sellCost : 0;

    private static bool HasMade(GameEntity entity) => entity is { hasGenerator: true, generator.actionStorage.Count: > 0 };

    private static bool IsOrb(GameEntity entity) => entity.id.value.StartsWith("orb_ground_", StringComparison.Ordinal);

    private static bool IsChest(GameEntity entity) =>
        ConfigManager.GetConfigEntity(entity).HasTag("Chest");

    /// <summary>Pays when it is tapped, and there is room in the purse.</summary>
    private static bool IsMoney(GameEntity entity)
    {
        // The list pattern needs at least one tap action and looks at the first.
        if (ConfigManager.GetConfigEntity(entity) is not { hasObjectActionConfig: true, objectActionConfig.tap: [var action, ..] })
        {
            return false;
        }

        // The first content that is a currency settles it: with its storage full the object is not
        // money for now, and Collect leaves it lying.
        foreach (var id in ActionExtensions.GetActionContent(action).Keys)
        {
            if (ConfigManager.GetConfigEntity(id) is { hasCurrencyConfig: true })
            {
                return !GameServices.Wallet.IsStorageFull(id);
            }
        }

        return false;
    }
}
