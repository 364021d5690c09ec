/*
 * Slides short news in from the right, holds it for a moment and slides it out again. Show finds
 * or creates the banner in the interface and puts the news in its queue; Step takes the next one
 * when TryBegin allows it and moves the banner by the time that has passed. At the end it
 * dispatches the tutorial event of a closed popup. IsTelling is static and follows the current
 * news, so other code can ask without having the banner.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Tells small news beside the quests, one after the other, and never stops the player's hand. Hints and news take turns.</summary>
public sealed class NewsBanner : SceneComponent, IStepped
{
    private const float Width = 556f;
    private const float Height = 168f;
    private const float TextLeft = 130f;
    /// <summary>
    /// Far enough to the right to be out of sight: 556 + 60 = 616.
    /// </summary>
    private const float Hidden = Width + 60f;

    /// <summary>Where nothing of the interface stands.</summary>
    private const float Top = -572f;
    private const float TimeShown = 2.6f;

    /// <summary>When more waits.</summary>
    private const float ShortTime = 1.6f;

    private readonly Queue<News> waiting = new();
    private Image picture = null!;
    private Label title = null!;
    private Label text = null!;
    private OpacityGroup group = null!;
    private News? current;
    private float time;

    /// <summary>Whether there is something to read.</summary>
    public static bool IsTelling { get; private set; }

    private static UIManager? Ui => UIManager.Instance;

    /// <summary>
    /// Read anew on each step, so news that arrives while another is on show shortens that one from
    /// 2.6 to 1.6.
    /// </summary>
    private float End => waiting.Count > 0 ? ShortTime : TimeShown;

    /// <param name="popup">The popup whose place this takes: lessons that wait for its end go on when the banner has gone.</param>
    public static void Show(string popup, Sprite? picture, string title, string text)
    {
        // Without an interface the news is dropped. The search includes inactive nodes, or a
        // switched off banner would be missed and a second one made with a queue of its own.
        if (Ui is { } ui)
        {
            (ui.Node.GetInChildren<NewsBanner>(includeInactive: true) ?? UiScene.AddBelowPopups(ui, "News").Add(new NewsBanner()))
                .waiting.Enqueue(new News(popup, picture, title, text));
        }
    }

    public void Step()
    {
        // The conditions are asked only before news begins. Once it is on show, a popup that opens
        // does not stop it.
        if (current is null && !TryBegin())
        {
            return;
        }

        // Time starts below zero as a delay. The sound belongs to the one step in which it crosses
        // zero.
        var isNew = time < 0f;
        time += Stage.Clock.DeltaTime;
        if (isNew && time >= 0f)
        {
            AppServices.Audio.PlayRandomEffectFromGroup(Constants.Audio.Group.OBJECT_DISCOVERED, .5f);
        }

        // Grows from 0 to 1 on the way in and falls back before End; during the delay it is held
        // at 0. Halfway in it is .5, which the easing turns into .75, so a quarter of 616, or 154,
        // is still to go.
        var way = Math.Clamp(Math.Min(time, End - time) / Theme.Time.PopupIn, 0f, 1f);
        group.Alpha = way;
        this.Place().At(Corner.TopRight, ((1f - Easing.Interpolate(way, Easing.Functions.QuadraticEaseOut)) * Hidden) - Theme.Space.ScreenEdge, Top);
        if (time >= End)
        {
            var popup = current!.Popup;
            // State is cleared before the event goes out, so that its handlers already find the
            // banner idle. The id had to be saved first.
            current = null;
            IsTelling = false;
            TutorialEvents.OnPopupClosed.Dispatch(new Dictionary<string, object> { ["id"] = popup });
        }
    }

    protected override void OnWake()
    {
        this.Place().Size = new(Width, Height);
        group = Node.Add(new OpacityGroup { Alpha = 0f, BlocksPointers = false });
        var panel = Kit.Panel(Node, Width, Height, Theme.Radius.Panel);
        var well = Kit.Ground(panel, new WellPart(), 94f, 94f, isHitTarget: false).At(Corner.Left, 16f);
        picture = Kit.Picture(well, "info", 78f);
        picture.Fit = ImageFit.Snug;
        var texts = panel.AddRect("Texts").Fill(TextLeft, 0f, 24f, 0f);
        texts.Add(new VerticalLayout { Alignment = Corner.Left, Stretches = true });
        title = Kit.Label(texts, "", Theme.Type.CardName, 0f, 56f, Corner.Left);
        title.ShrinksToFit = true;
        text = Kit.Text(texts, "", Theme.Type.Small with { LineHeight = 1.15f }, 0f, Corner.Left);
    }

    /// <summary>
    /// A banner that is switched off no longer steps and could not reset the static flag itself;
    /// OnEnable restores it if news was interrupted.
    /// </summary>
    protected override void OnDisable() => IsTelling = false;

    protected override void OnEnable() => IsTelling = current is not null;

    /// <summary>The event itself is to be seen and heard first.</summary>
    private bool TryBegin()
    {
        // TryDequeue stands last on purpose: the checks stop at the first that fails, so news
        // leaves the queue only when it can begin.
        if (Ui is not { IsPopupOpen: false } || GameServices.Tutorial.IsTeaching || !Contexts.sharedInstance.game.hasCampSession || !waiting.TryDequeue(out var next))
        {
            return false;
        }

        (current, time, IsTelling) = (next, -Constants.UI.NEWS_DELAY, true);
        (picture.Sprite, title.Text, text.Text) = (next.Picture, next.Title, next.Text);
        return true;
    }

    private sealed record News(string Popup, Sprite? Picture, string Title, string Text);
}
