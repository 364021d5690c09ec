/*
 * Shows a panel over a home with the number of queued minions, a bar and the time left for the
 * next sleeper, and a bell that opens MinionBellPopup. OnHome fills it, both as a listener and
 * when OnShow calls it with the entity's present values. An empty queue hides the panel and the
 * bell, and the first minion after that brings the panel back with the intro clip, with the idle
 * clip queued behind it. The bell's click handler lives from OnWake to OnDestroy, while the
 * entity's listeners live from OnShow to OnHide.
 */
using System.Globalization;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows over a home how many minions sleep there and when the next one is rested, with a bell to wake them.</summary>
public sealed class HomeContextUI : ObjectContextUI, IHomeListener
{
    public const string Path = "Prefabs/ContextUI/HomeUI";

    private const string Intro = "HomeUIIntro";
    private const string Idle = "HomeUIIdle";
    private const float ShownLate = .1f;
    private const float TimerHeight = 40f;

    /// <summary>Smaller figures nobody can read.</summary>
    private const float SmallestTimer = .7f;

    /// <summary>The panel pops up; the bell swings now and then.</summary>
    private static readonly Clip[] clips =
    [
        new(Intro, .4f, false,
            new ClipTrack("", ClipProperty.ScaleX, new(0f, 0f, Easing.Functions.BackEaseOut), new(.3f, 1f)),
            new ClipTrack("", ClipProperty.ScaleY, new(0f, 0f, Easing.Functions.BackEaseOut), new(.3f, 1f))),
        new(Idle, 5f, true,
            new ClipTrack("Bell", ClipProperty.Rotation, new(4f, 0f), new(4.15f, 14f), new(4.35f, -12f), new(4.55f, 8f), new(4.75f, -4f), new(4.9f, 0f))),
    ];

    public required Label countText { get; init; }

    public required SceneNode barContainer { get; init; }

    public required Button bellButton { get; init; }

    public required Bar bar { get; init; }

    public required Label timerText { get; init; }

    public required ClipPlayer animation { get; init; }

    public static RectNode Create()
    {
        var root = new RectNode("HomeUI") { SizeDelta = Vector2.Zero };
        // 84 for the panel and 40 below it for the time, 124 together. The base places the content
        // by its lower edge and tests its size against locked land, so the time has to be counted
        // in.
        var content = root.AddRect("Content", 216f, 84f + TimerHeight).At(Corner.Center, Corner.Bottom);
        var panel = Kit.Ground(content, new PanelPart(Theme.Radius.Panel), 216f, 84f, isHitTarget: false, "Panel").At(Corner.Top);
        var count = Kit.Label(panel, "", Theme.Type.Amount with { Size = 48f }, 70f, 84f);
        count.Place().At(Corner.Left, 10f);
        var bar = Kit.Bar(panel, Theme.SkyFill, 96f, 28f);
        bar.Place().At(Corner.Left, 82f, -2f);
        // A child of the panel, so it comes and goes with it; it hangs by its upper edge from the
        // panel's lower one.
        var timer = Kit.Label(panel, "", Theme.Type.Small with { Color = Theme.Timer, Outline = Theme.Ink }, 216f, TimerHeight);
        timer.Place().At(Corner.Bottom, Corner.Top);

        // The idle clip finds its target by the name "Bell", so both have to change together.
        var bell = Kit.Ground(content, new DiscPart(Theme.Green, 5f, 6f), 76f, 76f, name: "Bell").At(Corner.TopRight, Corner.Center, 10f, 4f);
        bell.Get<Shape>()!.HitMargin = 17f;
        Kit.Icon(bell, "bell", 54f);
        var button = Kit.AddButton(bell);
        root.Add(new HomeContextUI
        {
            Content = content, countText = count, barContainer = panel, bellButton = button, bar = bar, timerText = timer,
            animation = content.Add(new ClipPlayer(clips)),
        });
        return root;
    }

    public void OnHome(GameEntity entity, List<string> queue, float timer)
    {
        if (queue.Count == 0)
        {
            barContainer.Active = bellButton.Node.Active = false;
            return;
        }

        // Only the step from hidden to shown plays the intro; later changes of the timer leave the
        // clip alone.
        if (!barContainer.Active)
        {
            barContainer.Active = true;
            if (Node.ActiveInHierarchy)
            {
                animation.Play(Intro);
                animation.Queue(Idle);
            }
        }

        bellButton.Node.Active = true;
        // Without a sleeper the bar and the time keep their last values, while the count below is
        // still written.
        if (entity.GetNextSleepingEntity(removeIfNotExists: false) is { } sleeper)
        {
            var rechargeTime = ConfigManager.Of(entity).homeConfig.rechargeTime;
            var whole = rechargeTime * ConfigManager.Of(sleeper).harvesterConfig.stamina;
            // Full points of stamina plus the part of the current one. With rechargeTime 60,
            // stamina 5, currentStamina 2 and timer 30, whole is 300 and done is 150: the bar
            // stands at 0.5 and 150 are left.
            var done = (rechargeTime * sleeper.harvester.currentStamina) + timer;
            bar.Value = done / whole;
            timerText.Text = UIUtils.FormatTime(MathF.Max(whole - done, 0)).TrimEnd();
        }

        countText.Text = queue.Count.ToString(CultureInfo.InvariantCulture);
    }

    public override void RePosition(Vector3 viewportPoint)
    {
        base.RePosition(viewportPoint);
        // Reads the scale that the base has just set, which is the default camera size divided by
        // the present one: at 1.25 times the default it is 0.8 and the time shows, at 1.5 times it
        // is about 0.67 and the time is hidden.
        timerText.Node.Active = rectTransform.Scale.X >= SmallestTimer;
    }

    protected override void OnWake() => bellButton.Clicked += OnBellClicked;

    protected override void OnDestroy() => bellButton.Clicked -= OnBellClicked;

    protected override void OnShow()
    {
        base.OnShow();
        gameEntity.AddListeners(this);
        // Set before OnHome, which then finds the panel already active and does not start the
        // intro itself.
        barContainer.Active = bellButton.Node.Active = gameEntity.home.queue.Count > 0;
        OnHome(gameEntity, gameEntity.home.queue, gameEntity.home.timer);

        // Who comes into view has slept there for a while.
        animation.Play(Intro);
        // Starts at 0.4 - 0.1 = 0.3 s, where both scale tracks reach 1, so the panel has its full
        // size at once.
        animation.Time = animation.LengthOf(Intro) - ShownLate;
        animation.Queue(Idle);
    }

    protected override void OnHide() => gameEntity.RemoveListeners(this);

    private void OnBellClicked() => MinionBellPopup.Open(gameEntity);
}
