using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Tells small news at the upper edge of the screen, one after the other, and never stops the player's hand.</summary>
public sealed class NewsBanner : SceneComponent, IStepped
{
    private const float Width = 720f;
    private const float Height = 150f;
    private const float Hidden = Height + 60f;
    private const float Top = -142f;
    private const float TimeShown = 2.6f;

    private readonly Queue<News> waiting = new();
    private Image picture = null!;
    private Label title = null!;
    private Label text = null!;
    private OpacityGroup group = null!;
    private News? current;
    private float time;

    private static UIManager? Ui => UIManager.Instance;

    /// <param name="popup">The popup whose place this takes: lessons that wait for its end go on when the banner has gone.</param>
    public static void Show(string popup, Sprite? picture, string title, string text)
    {
        if (Ui is { } ui)
        {
            (ui.Node.GetInChildren<NewsBanner>(includeInactive: true) ?? UiScene.AddBelowPopups(ui, "News").Add(new NewsBanner()))
                .waiting.Enqueue(new News(popup, picture, title, text));
        }
    }

    public void Step()
    {
        if (current is null && !TryBegin())
        {
            return;
        }

        var isNew = time < 0f;
        time += Stage.Clock.DeltaTime;
        if (isNew && time >= 0f)
        {
            AppServices.Audio.PlayRandomEffectFromGroup(Constants.Audio.Group.OBJECT_DISCOVERED, .5f);
        }

        var way = Math.Clamp(Math.Min(time, TimeShown - time) / Theme.Time.PopupIn, 0f, 1f);
        group.Alpha = way;
        this.Place().At(Corner.Top, 0f, Top + ((1f - Easing.Interpolate(way, Easing.Functions.QuadraticEaseOut)) * Hidden));
        if (time >= TimeShown)
        {
            var popup = current!.Popup;
            current = null;
            TutorialEvents.OnPopupClosed.Dispatch(new Dictionary<string, object> { ["id"] = popup });
        }
    }

    protected override void OnWake()
    {
        this.Place().Size = new(Width, Height);
        group = Node.Add(new OpacityGroup { Alpha = 0f, BlocksPointers = false });
        var panel = Kit.Panel(Node, Width, Height, Theme.Radius.Panel);
        var well = Kit.Ground(panel, new WellPart(), 118f, 118f, isHitTarget: false).At(Corner.Left, 18f);
        picture = Kit.Picture(well, "info", 98f);
        picture.Fit = ImageFit.Snug;
        title = Kit.Label(panel, "", Theme.Type.CardName, Width - 180f, 60f, Corner.Left);
        title.Place().At(Corner.TopLeft, 156f, -18f);
        text = Kit.Label(panel, "", Theme.Type.Small, Width - 180f, 50f, Corner.Left);
        text.Place().At(Corner.TopLeft, 156f, -78f);
        title.ShrinksToFit = text.ShrinksToFit = true;
    }

    /// <summary>The event itself is to be seen and heard first.</summary>
    private bool TryBegin()
    {
        if (Ui is not { IsPopupOpen: false } || !waiting.TryDequeue(out var next))
        {
            return false;
        }

        (current, time) = (next, -Constants.UI.NEWS_DELAY);
        (picture.Sprite, title.Text, text.Text) = (next.Picture, next.Title, next.Text);
        return true;
    }

    private sealed record News(string Popup, Sprite? Picture, string Title, string Text);
}
