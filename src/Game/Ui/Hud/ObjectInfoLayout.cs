/*
 * Shows name, description, chain button and sell button for the object selected in the camp, in a
 * panel that a round button folds away. Create builds the controls once. OnAppear makes an entity
 * that carries this layout as listener, and each change of selection leads to UpdateContent, which
 * reads the selection afresh; OnDisappear destroys that entity. The buttons act on what is
 * selected at the moment of the click.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Tells of the selected object on any screen of the camp that has room for it, and folds away behind its button.</summary>
public sealed class ObjectInfoLayout : SceneComponent, IWidget, IAnySelectedCampObjectListener, IAnySelectedCampObjectRemovedListener
{
    private const float Width = 620f;

    private Button toggleButton = null!;
    private RectNode container = null!;
    private Label name = null!;
    private Label description = null!;
    private Button infoButton = null!;
    private GenericButton sellButton = null!;
    private Label sellText = null!;
    /// <summary>
    /// Its lifetime is the subscription: made in OnAppear, destroyed in OnDisappear, null in
    /// between.
    /// </summary>
    private GameEntity? listener;

    private static GameEntity? Selected => Contexts.sharedInstance.game.selectedCampObjectEntity;

    public static ObjectInfoLayout Create(SceneNode parent)
    {
        var layout = parent.AddRect("ObjectInfo", Width, 300f).Add(new ObjectInfoLayout());
        layout.Build();
        return layout;
    }

    public void OnPropertiesSet(IScreen screen)
    {
    }

    public void OnAppear(IScreen screen)
    {
        // One that is closed while it comes says that it goes, and only then that it has come.
        OnDisappear(screen);
        listener = Contexts.sharedInstance.game.CreateEntity();
        listener.AddListeners(this);
        // The selection may have changed while nothing listened, so the content is brought up to
        // date once without an event.
        UpdateContent();
    }

    public void OnDisappear(IScreen screen)
    {
        // A second call finds null and does nothing, so OnAppear can call this whether or not it
        // has listened before.
        listener?.Destroy();
        listener = null;
    }

    public void OnAnySelectedCampObject(GameEntity entity, bool isUp) => UpdateContent();

    public void OnAnySelectedCampObjectRemoved(GameEntity entity) => UpdateContent();

    private void Build()
    {
        container = Kit.Panel(this.Place(), Width, 300f).Fill();
        name = Kit.Label(container, "", Theme.Type.CardName, Width - 180f, 56f, Corner.Left);
        name.Place().At(Corner.TopLeft, 28f, -20f);
        description = Kit.Label(container, "", Theme.Type.Small, Width - 56f, 84f, Corner.TopLeft, wraps: true);
        description.Place().At(Corner.TopLeft, 28f, -80f);
        infoButton = Kit.RoundButton(container, Theme.Blue, "info", 100f);
        infoButton.Place().At(Corner.BottomLeft, 28f, 22f);
        sellButton = Kit.Button(container, Theme.Blue, "", 300f, 104f, OnSellButtonClicked);
        sellButton.Place().At(Corner.BottomRight, -28f, 20f);
        sellText = sellButton.Text;
        sellText.FontSize = 36f;
        // Hangs on the layout's own node and not in the container, so that it stays to be clicked
        // when the container is folded away.
        toggleButton = Kit.RoundButton(this.Place(), Theme.Blue, "arrow", 80f);
        toggleButton.Place().At(Corner.TopRight, Corner.Center, -30f, -20f);
        toggleButton.Clicked += OnToggleButtonClicked;
        infoButton.Clicked += OnInfoButtonClicked;
    }

    private void UpdateContent()
    {
        // Without a selection the config is null and all the patterns below fail: texts and both
        // buttons go, while the panel and its fold button stay.
        var config = Selected is { } selected ? ConfigManager.GetConfigEntity(selected) : null;
        name.Node.Active = description.Node.Active = config is { hasInfo: true };
        if (config is { hasInfo: true, info: var info })
        {
            (name.Text, description.Text) = (info.name, info.description ?? "");
        }

        infoButton.Node.Active = config is { hasObjectChain: true };
        // A sale is offered only with an object config and a currency that is not empty. The block
        // below relies on this when it reads the price without a null check.
        sellButton.Node.Active = config is { hasObjectConfig: true, objectConfig.sellCostCurrency: { Length: > 0 } };
        if (sellButton.Node.Active)
        {
            var price = config!.objectConfig;
            sellText.Text = $"Sell\n{price.sellCost} {ConfigManager.Of(price.sellCostCurrency).info.name}";
        }
    }

    private void OnToggleButtonClicked() => container.Active = !container.ActiveInHierarchy;

    private static void OnInfoButtonClicked()
    {
        if (Selected is { } selected)
        {
            ChainInfoPopup.Open(ConfigManager.Of(selected).objectChain.id);
        }
    }

    private static void OnSellButtonClicked()
    {
        if (Selected is { } selected)
        {
            // The click only flags the entity; neither payment nor removal is handled in this
            // class.
            selected.isSellObject = true;
        }
    }
}
