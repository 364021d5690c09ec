using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The head of one chain's page in the minion book, with the egg that the chain starts from and the merges that wait.</summary>
public sealed class UIMinionBookTab(Tab tab, NotificationBadgeElement badgeElement) : SceneComponent
{
    private Action<string>? onClicked;

    public string ID { get; private set; } = "";

    public static UIMinionBookTab Create(SceneNode parent)
    {
        var tab = Kit.Tab(parent, "crew", "");
        var badge = Kit.Badge(tab.Place());
        badge.Place().At(Corner.TopRight, Corner.Center, -32f, -4f);
        return tab.Node.Add(new UIMinionBookTab(tab, tab.Node.Add(new NotificationBadgeElement(badge))));
    }

    public void Set(string id, Action<string> onClicked)
    {
        (ID, this.onClicked) = (id, onClicked);
        badgeElement.SetId(id == MinionBookPopup.All ? Constants.UI.BOOK_BADGE_ID : id);
        tab.Show(FindEgg(id) is { } egg ? SpriteManager.GetSprite(egg.info.image) : null, id);
    }

    public void SetSelected(bool isSelected) => tab.IsSelected = isSelected;

    protected override void OnWake() => tab.Button.Clicked += OnClicked;

    protected override void OnDestroy() => tab.Button.Clicked -= OnClicked;

    private static ConfigEntity? FindEgg(string chain) =>
        Contexts.sharedInstance.config.GetEntitiesWithObjectChain(chain).FirstOrDefault(config => config.hasInfo && config.HasTag("Egg"));

    private void OnClicked() => onClicked?.Invoke(ID);
}
