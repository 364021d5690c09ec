/*
 * Offers to end the rest of the sleepers queued in one home, either for the next in line or for
 * all of them. Open hands over the home, OnBeforeAppear keeps it and registers the listeners, and
 * from then on a change of the home or of a harvester leads to UpdateContext, which works out
 * pictures and prices afresh. The buttons only put a command on the home. The popup stays open
 * after that, until an update finds the queue empty.
 */
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Sells the sleepers of a home the rest of their night.</summary>
public sealed class MinionBellPopup() : GamePopup<MinionBellPopupProperties>(Id), IAnyHarvesterListener, IHomeListener
{
    public const string Id = "minion_bell_popup";

    private readonly Image[] sleepers = new Image[3];
    private GenericButton buyNextButton = null!;
    private GenericButton buyAllButton = null!;
    private GameEntity? home;

    public static void Open(GameEntity home) => UIManager.Instance?.ShowPopup(Id, new MinionBellPopupProperties { entity = home });

    public void OnAnyHarvester(GameEntity entity, int currentStamina) => UpdateContext();

    public void OnHome(GameEntity entity, List<string> queue, float timer) => UpdateContext();

    protected override void Build()
    {
        var window = Kit.Window(Node, 860f, "Wake the crew", Close);
        var view = Kit.PictureWindow(window.Node, 748f, 480f);
        for (var i = 0; i < sleepers.Length; i++)
        {
            sleepers[i] = view.AddRect("Sleeper", 200f, 170f).Add(new Image { Fit = ImageFit.Standing });
            // The first in the queue lies in the middle and a little higher: index 0 lands at (0,
            // 44), 1 at (-220, 26) and 2 at (220, 26).
            sleepers[i].Place().At(Corner.Bottom, (i == 0 ? 0 : i == 1 ? -1 : 1) * 220f, i == 0 ? 44f : 26f);
        }

        Kit.Icon(view, "bell", 240f).Place().At(Corner.Top, 0f, -14f);
        Kit.Text(window.Node, "They can get up now. They will sigh.", Theme.Type.Body, 700f);
        var buttons = window.Node.AddRect("Buttons", 748f, 176f);
        buttons.Add(new HorizontalLayout { Spacing = Theme.Space.Large, Alignment = Corner.Center });
        buyNextButton = AddButton(buttons, isAll: false);
        buyAllButton = AddButton(buttons, isAll: true);
    }

    protected override void OnBeforeAppear()
    {
        // Without a home nothing is registered and the field stays null, so UpdateContext returns
        // at once.
        if (Properties?.entity is not { hasHome: true } entity)
        {
            return;
        }

        home = entity;
        Listen(home);
        ListenToCamp();
        UpdateContext();
    }

    protected override void OnBeforeDisappear() => home = null;

    private GenericButton AddButton(RectNode parent, bool isAll)
    {
        // The caption stays empty here, as it holds a count and a price that only UpdateContext
        // knows.
        var button = AddButton(parent, Theme.Green, "", 360f, 176f, isAll ? "buy_all" : "buy_next", () => Ring(isAll));
        button.Text.Style = button.Text.Style with { Size = 50f };
        return button;
    }

    private void UpdateContext()
    {
        if (home is not { hasHome: true })
        {
            return;
        }

        var queue = home.home.queue;
        if (queue.Count == 0)
        {
            Close();
        }

        var (total, next) = (0, 0);
        // Runs over the longer of queue and pictures. With 5 sleepers all 5 prices reach the total
        // though 3 are drawn; with 1 it still runs 3 times, which clears the two other pictures.
        for (var i = 0; i < Math.Max(queue.Count, sleepers.Length); i++)
        {
            // A place past the end of the queue, or an id that finds no entity, costs 0 and shows
            // no picture.
            var minion = i < queue.Count ? Contexts.sharedInstance.game.GetEntityWithUniqueId(queue[i]) : null;
            var price = minion != null ? RechargeMinionBellSystem.GetPrice(minion) : 0;
            total += price;
            next = i == 0 ? price : next;
            if (i < sleepers.Length)
            {
                sleepers[i].Sprite = minion != null ? Pictures.Get($"Camp@{minion.id.value}_sleep") : null;
            }
        }

        var gem = Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.GEM);
        // With a single sleeper both buttons would buy the same, so only the one for the next
        // stays.
        buyAllButton.Node.Active = queue.Count > 1;
        buyAllButton.Text.Text = $"All ({queue.Count})\n{gem}{total}";
        buyNextButton.Text.Text = $"Next in line\n{gem}{next}";
    }

    private void Ring(bool isAll)
    {
        if (home is { isEnabled: true })
        {
            home.ReplaceMinionBellCmd(isAll);
        }

        AppServices.Audio.PlayEffect(Constants.Audio.Clip.MINION_BELL_USED, 1, 1);
    }
}

/// <summary>The home whose sleepers may be woken.</summary>
public sealed class MinionBellPopupProperties : PopupProperties
{
    public GameEntity? entity;
}
