/*
 * Shows the state of a running level: health and shield bars, the count of guards, and a row for
 * each goal in play. Build makes the fixed widgets; OnBeforeAppear attaches the listeners, fills
 * in the current values and creates the goal rows, and from then on events update single widgets.
 * A goal row is keyed by the index of its tracker component, so a changed quest finds its row by
 * the components it carries. The static Pieces list holds the rectangles on screen, from which
 * FreeHeight works out how much room is left below them.
 */
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The upper edge of the screen in a level: how Moth is, how many guards are out, and what is left to do.</summary>
public sealed class LevelPanel()
    : GamePanel(Id), IAnyEnemyRemovedListener, IHealthListener, IDroneShieldListener, IAnyQuestListener, IAnyFadeOutListener, IAnyFadeOutRemovedListener
{
    public const string Id = "level_panel";

    private const float FadeTime = .5f;
    private const float FadedAlpha = .5f;

    /// <summary>The share of the health at which the bar warns.</summary>
    private const float maxColorThreshold = .25f;
    private const float GoalsLeft = 44f;
    private const float GoalsTop = 208f;
    private const float GoalsWidth = 1037f;

    private static readonly Gradient healthFill = new("#ffffff, #c3c0ee");

    /// <summary>
    /// Goal rows by tracker component index, one for each entry of LevelGoals.All, hidden ones
    /// included. It must be empty before the panel appears again, because Add throws on a key that
    /// is already there.
    /// </summary>
    private readonly Dictionary<int, ObjectiveTrackerElement> objectiveComponents = [];
    private Label enemyCount = null!;
    private Bar barImage = null!;
    private Label healthText = null!;
    private Label shieldText = null!;
    private AnimatedProgressBar healthProgressionBar = null!;
    private AnimatedProgressBar shieldProgressionBar = null!;
    private ListController trackerUIListController = null!;
    private RectNode guards = null!;
    private OpacityGroup groupCanvas = null!;
    private QuestEntity? questListener;

    /// <summary>What lies over the level, piece by piece. Not all of them are always shown.</summary>
    public static List<RectNode> Pieces { get; } = [];

    private static GameContext Game => Contexts.sharedInstance.game;

    /// <summary>How far up from below no piece lies between two places. All are shares of the screen.</summary>
    public static float FreeHeight(float left, float right)
    {
        // Starts at 1, the full height, which is the answer when no piece lies in the range.
        var (screen, free) = (Stage.Current.Display.Size, 1f);
        foreach (var piece in Pieces)
        {
            var (start, end) = (piece.ScreenPointAt(Vector2.Zero) / screen, piece.ScreenPointAt(Vector2.One) / screen);
            // Pieces that only touch the range do not count. For the range .5 to 1, a piece from 0
            // to .3 is passed over, while two that overlap it with lower edges at .9 and .8 give
            // .8.
            if (piece.ActiveInHierarchy && start.X < right && end.X > left)
            {
                free = MathF.Min(free, start.Y);
            }
        }

        return free;
    }

    public void OnAnyEnemyRemoved(GameEntity entity) => UpdateEnemyCount();

    public void OnAnyFadeOut(GameEntity entity) => SetFade(isOut: true);

    public void OnAnyFadeOutRemoved(GameEntity entity) => SetFade(isOut: false);

    public void OnHealth(GameEntity? entity, float max, float value)
    {
        // The entity is not used, so null is allowed, but max must be above zero. The threshold
        // itself already warns: 25 of 100 gives .25 and the rose fill.
        var ratio = value / max;
        barImage.Fill = ratio <= maxColorThreshold ? Theme.RoseFill : healthFill;
        healthProgressionBar.SetValue(ratio, isAnimated: true);
        healthText.Text = Share(value, max);
    }

    public void OnDroneShield(GameEntity entity, float value)
    {
        // The event brings only the current value, so the full one comes from the drone's stat. A
        // full value of zero shows an empty bar instead of dividing by zero.
        var full = DroneStatHelper.GetStatValue(Constants.DroneStat.SHIELD);
        shieldProgressionBar.SetValue(full > 0f ? value / full : 0f, isAnimated: true);
        shieldText.Text = Share(value, full);
    }

    public void OnAnyQuest(QuestEntity entity, QuestData data)
    {
        // A quest may carry more than one tracker, so every row is checked. PlaceGoals then reads
        // the widths again, as Set may have changed them.
        foreach (var (component, row) in objectiveComponents)
        {
            if (entity.HasComponent(component))
            {
                row.Set(entity);
            }
        }

        PlaceGoals();
    }

    protected override void Build()
    {
        HurtEdge.Add(Node);
        (barImage, healthText) = AddBar("health", healthFill, -86f);
        (var shield, shieldText) = AddBar("shield", Theme.SkyFill, -150f);
        (healthProgressionBar, shieldProgressionBar) = (Node.Add(new AnimatedProgressBar(barImage, 3f)), Node.Add(new AnimatedProgressBar(shield, 3f)));

        guards = Kit.Panel(Node, 190f, 64f, 32f).At(Corner.TopLeft, 716f, -72f);
        guards.Get<Shape>()!.IsHitTarget = false;
        enemyCount = Kit.Label(guards, "", Theme.Type.Amount, 130f, 64f);
        enemyCount.Place().At(Corner.Right, -14f);
        Kit.Icon(guards, "kill", 78f).Place().At(Corner.Left, Corner.Center, 8f);

        LootCounter.Add(Node);
        trackerUIListController = Node.AddRect("Goals").FillTop(GoalsTop).Add(new ListController(ObjectiveTrackerElement.Create));
        LevelPause.AddButton(Node);
    }

    protected override void OnPropertiesSet() => UpdateEnemyCount();

    protected override void OnBeforeAppear()
    {
        // Fetched before the fade listeners are added, because SetFade reads its alpha.
        groupCanvas = Node.Get<OpacityGroup>()!;
        Game.levelSessionEntity?.AddAnyEnemyRemovedListener(this);
        // The removal listener covers guards that go; this covers those that join the group again,
        // which lowers the count.
        Game.GetGroup(GameMatcher.Enemy).Entered += OnGuardRevived;
        questListener = Contexts.sharedInstance.quest.CreateEntity();
        questListener.AddAnyQuestListener(this);
        healthProgressionBar.Initialize([1f], 1f);
        shieldProgressionBar.Initialize([1f], 1f);
        // Resets the text to 1/1 and the fill to the plain one, which a previous level may have
        // left rose. It stands if there is no player entity.
        OnHealth(null, 1f, 1f);
        if (Game.playerEntity is { } drone)
        {
            drone.AddHealthListener(this);
            drone.AddDroneShieldListener(this);
            drone.AddAnyFadeOutListener(this);
            drone.AddAnyFadeOutRemovedListener(this);
            OnHealth(drone, drone.health.max, drone.health.value);
            OnDroneShield(drone, drone.droneShield.value);
        }

        UpdateLevelObjectiveUI();
        // Comes last, because it takes the goal rows that UpdateLevelObjectiveUI has just created.
        CollectPieces();
    }

    protected override void OnBeforeDisappear()
    {
        Game.levelSessionEntity?.RemoveAnyEnemyRemovedListener(this);
        Game.GetGroup(GameMatcher.Enemy).Entered -= OnGuardRevived;
        questListener?.Destroy();
        questListener = null;
        objectiveComponents.Clear();
        // A level may end while the panel is faded, and the next one should not begin dimmed.
        SetFade(isOut: false);
    }

    /// <summary>What stretches with the screen only holds others, or is a glow at its edge.</summary>
    private void CollectPieces()
    {
        Pieces.Clear();
        // Equal anchors mark a piece of fixed size. The goals' container stretches and is left
        // out, so its rows are added one by one below; hidden rows are kept too, since FreeHeight
        // skips them while they are inactive.
        Pieces.AddRange(Node.Children.OfType<RectNode>().Where(static piece => piece.AnchorMin == piece.AnchorMax));
        Pieces.AddRange(objectiveComponents.Values.Select(static row => row.Place()));
    }

    /// <summary>
    /// Rounds up, so that a remainder of .4 out of 100 reads 1/100 and not 0/100 while some is
    /// left. Values below zero read 0.
    /// </summary>
    private static string Share(float value, float max) =>
        string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{MathF.Max(MathF.Ceiling(value), 0f)}/{MathF.Ceiling(max)}");

    private void OnGuardRevived(GameEntity guard, int index, IComponent component) => UpdateEnemyCount();

    private void UpdateEnemyCount()
    {
        // The group holds the guards still in play, so the first number is those already out: 8 in
        // the level with 5 left gives 3/8.
        var all = Game.levelSessionEntity?.levelSession.data.enemyAmount ?? 0;
        enemyCount.Text = $"{all - Game.GetGroup(GameMatcher.Enemy).Count}/{all}";
    }

    private void UpdateLevelObjectiveUI()
    {
        // Creates a row for every possible goal, even those this level lacks, so that the
        // KillTracker lookup below finds its key. All are then hidden, and only those with a
        // matching quest are shown again.
        trackerUIListController.CreateList<ObjectiveTrackerElement>(LevelGoals.All.Length, (index, row) =>
        {
            row.SetIcon(LevelGoals.All[index].Icon);
            objectiveComponents.Add(LevelGoals.All[index].Component, row);
            FloatingImageManager.Instance.SetTarget(LevelGoals.All[index].Icon, row.Place());
        });
        foreach (var row in objectiveComponents.Values)
        {
            row.Node.Active = false;
        }

        foreach (var quest in Contexts.sharedInstance.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.LevelObjectiveQuest, QuestMatcher.Quest)))
        {
            foreach (var (component, row) in objectiveComponents)
            {
                if (quest.HasComponent(component))
                {
                    row.Node.Active = true;
                    row.Set(quest);
                }
            }
        }

        // One count of the guards is enough.
        guards.Active = !objectiveComponents[QuestComponentsLookup.KillTracker].Node.Active;
        PlaceGoals();
    }

    /// <summary>
    /// One behind the other, and on to the next line where the screen ends. On a wide screen they stand in a column beside the
    /// level, where they hide no guards.
    /// </summary>
    private void PlaceGoals()
    {
        var isColumn = Stage.Display.Aspect >= 1f;
        // In a column the guard count takes the first place, at -208, so the goals start 80 lower,
        // at -288. Otherwise it stands at the top beside the bars and the goals start at -208.
        var (x, y) = (0f, isColumn && guards.Active ? -80f : 0f);
        guards.At(Corner.TopLeft, isColumn ? GoalsLeft + 20f : 716f, isColumn ? -GoalsTop : -72f);
        foreach (var (component, _) in LevelGoals.All)
        {
            if (!objectiveComponents.TryGetValue(component, out var row) || !row.Node.Active)
            {
                continue;
            }

            var place = row.Place();
            // A column breaks before each goal but the first. A line breaks when the next goal
            // would pass GoalsWidth: with widths of 400 the third would reach 836 + 400 = 1236,
            // beyond 1037, and moves down by 80. Asking for x above zero keeps a single overwide
            // goal from leaving an empty line.
            if (x > 0f && (isColumn || x + place.Width > GoalsWidth))
            {
                (x, y) = (0f, y - 80f);
            }

            place.At(Corner.TopLeft, GoalsLeft + x, y - GoalsTop);
            x += place.Width + 18f;
        }
    }

    /// <summary>
    /// Starts from the present alpha, so a fade that turns back halfway goes on from there without
    /// a jump.
    /// </summary>
    private void SetFade(bool isOut) => Stage.Tweens.Value(Node, groupCanvas.Alpha, isOut ? FadedAlpha : 1f, FadeTime, UpdateCanvasAlpha);

    private void UpdateCanvasAlpha(float alpha) => groupCanvas.Alpha = alpha;

    private (Bar Bar, Label Text) AddBar(string icon, Gradient fill, float y)
    {
        var (bar, text) = Kit.TextBar(Node, fill, 330f, 40f, 1f, "");
        // The bar hangs by the middle of its left edge and the icon by its centre, so the same y
        // puts both on one line.
        bar.Place().At(Corner.TopLeft, new Vector2(0f, .5f), 118f, y);
        Kit.Icon(Node, icon, 84f).Place().At(Corner.TopLeft, Corner.Center, 92f, y);
        return (bar, text);
    }
}
