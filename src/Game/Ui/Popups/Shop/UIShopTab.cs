using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The head of one page of the shop, with the number of things there that the player can pay for.</summary>
public sealed class UIShopTab(Tab tab, NotificationBadgeElement badgeElement) : SceneComponent
{
    private int index;
    private Action<int>? onClick;

    public static UIShopTab Create(SceneNode parent)
    {
        var tab = Kit.Tab(parent, "shop", "");
        var badge = Kit.Badge(tab.Place());

        // Clear of the next tab, which lies above this one.
        badge.Place().At(Corner.TopRight, Corner.Center, -32f, -4f);
        return tab.Node.Add(new UIShopTab(tab, tab.Node.Add(new NotificationBadgeElement(badge))));
    }

    public void Set(int i, Action<int> onClick)
    {
        (index, this.onClick) = (i, onClick);
        var categories = ConfigManager.Of("shop_data").shopCategory;
        var image = i < categories.image.Length ? categories.image[i] : "";
        tab.Show(image.Length > 0 ? SpriteManager.GetSprite(image) : null, categories.title[i]);
        if (categories.tagList[i].LastOrDefault(tag => tag is Constants.UI.SHOP_MINIONS_BADGE_ID or Constants.UI.SHOP_BUILDINGS_BADGE_ID) is { } tag)
        {
            badgeElement.SetId(tag);
        }
    }

    public void SetSelected(bool isSelected) => tab.IsSelected = isSelected;

    protected override void OnWake() => tab.Button.Clicked += OnClicked;

    protected override void OnDestroy() => tab.Button.Clicked -= OnClicked;

    private void OnClicked() => onClick?.Invoke(index);
}
