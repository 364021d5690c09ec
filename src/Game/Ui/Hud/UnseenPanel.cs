using System.Globalization;
using Quorvel.Ecs;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Takes the place of the power once the way has ended: how many things are still to be made, and, tap by tap, what leads there.</summary>
public sealed class UnseenPanel() : GamePanel(Id), IStepped
{
    public const string Id = "unseen_panel";

    private readonly Group<GameEntity> fog = Contexts.sharedInstance.game.GetGroup(GameMatcher.LockedLand);
    private RectNode look = null!;
    private Image picture = null!;
    private Label count = null!;
    private List<ConfigEntity> ways = [];
    private int turn;
    private int known = -1;

    private static List<string> Book => Contexts.sharedInstance.player.playerDataEntity!.discoveryBook.discoveredObjects;

    /// <summary>What the book still misses, the least powerful first.</summary>
    internal static List<ConfigEntity> FindUnseen()
    {
        var book = Book;
        return [.. Contexts.sharedInstance.config.GetGroup(ConfigMatcher.AllOf(ConfigMatcher.Discoverable, ConfigMatcher.Info, ConfigMatcher.Power))
            .Where(config => !book.Contains(config.id.value)).OrderBy(static config => config.power.point)];
    }

    public void Step()
    {
        var found = fog.Count == 0 && AppServices.Tutorial.IsGroupCompleted(TutorialStepID.Group.LIGHTHOUSE) ? Book.Count : -1;
        if (found != known)
        {
            known = found;
            Show();
        }
    }

    protected override void Build()
    {
        look = Kit.Panel(Node, 356f, 86f, 43f).At(Corner.TopRight, Corner.Center, -Theme.Space.ScreenEdge - 184f, -430f);
        var disc = Kit.Ground(look, new DiscPart(Theme.Gold, 6f, 6f), 112f, 112f, isHitTarget: false).At(Corner.Left, Corner.Center, 18f);
        picture = Kit.Picture(disc, "gift", 84f);
        picture.Fit = ImageFit.Snug;
        picture.Material = Material.Silhouette;
        count = Kit.Label(look, "", Theme.Type.Small with { Color = Theme.White, Outline = Theme.Ink }, 260f, 86f);
        count.Place().At(Corner.Right, -16f);
        look.Add(new Button { TargetGraphic = look.Get<Shape>() }).Clicked += ShowWay;
        look.Add<KelmButton>();
        look.Active = false;
    }

    private void Show()
    {
        var unseen = known < 0 ? [] : FindUnseen();
        ways = [.. unseen.Where(static config => config.hasObjectChain).DistinctBy(static config => config.objectChain.id)];
        look.Active = ways.Count > 0;
        count.Text = string.Create(CultureInfo.InvariantCulture, $"{unseen.Count} still to make");
        turn = 0;
        ShowNext();
    }

    private void ShowNext() => picture.Sprite = ways.Count > 0 ? ObjectPreview.PictureOf(ways[turn % ways.Count]) : null;

    private void ShowWay()
    {
        AnalyticsUtils.SendUIEvent("unseen", nameof(UnseenPanel));
        ChainInfoPopup.Open(ways[turn++ % ways.Count].objectChain.id);
        ShowNext();
    }
}
