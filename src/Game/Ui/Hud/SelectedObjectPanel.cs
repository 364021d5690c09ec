/*
 * Fills a card at the bottom of the screen with the object selected in the camp and slides it in
 * and out as the selection comes and goes. OnAnySelectedCampObject writes the texts and buttons,
 * then calls ShowNext for the merge preview, Arrange for the room and ShowCard for the entrance; a
 * removed selection leads to HideCard. The field isOpen ties showing, hiding and the end of the
 * animations together. The buttons look up the selection anew when they are clicked.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The card of the object that the player has touched: what it is, what it sells for, and what it merges into.</summary>
public sealed class SelectedObjectPanel() : GamePanel(Id), IAnySelectedCampObjectListener, IAnySelectedCampObjectRemovedListener, IAnyHarvesterListener
{
    public const string Id = "selected_object_panel";

    private const float Width = 1037f;
    private const float Height = 176f;
    private const float Margin = 18f;
    private const float LevelWidth = 66f;
    private const float InfoSize = 108f;

    /// <summary>The card may appear under the finger: the second of two taps still belongs to the object, and must not sell it.</summary>
    private const float TimeForSecondTap = .5f;

    /// <summary>
    /// Filled in OnInitialized and played by Animate alone, both ways.
    /// </summary>
    private readonly List<ITransition> transitions = [];

    private RectNode container = null!;
    private OpacityGroup group = null!;
    private Image picture = null!;
    private Label levelText = null!;
    private RectNode texts = null!;
    private Label titleText = null!;
    private Label descriptionText = null!;
    private GenericButton sellButton = null!;
    private Button infoButton = null!;
    private Image nextPicture = null!;
    private Label missingText = null!;
    /// <summary>
    /// Says where the card is heading, not what can be seen: it is false as soon as the card begins
    /// to leave. It starts as true, so a selection that is there at the first appearance is shown
    /// without the card's own animation.
    /// </summary>
    private bool isOpen = true;

    private static GameContext Game => Contexts.sharedInstance.game;

    /// <summary>A lifted finger changes nothing about what it has selected.</summary>
    public void OnAnySelectedCampObject(GameEntity entity, bool isUp)
    {
        // An entity without a config is passed over too, and the card keeps what it showed.
        if (isUp || ConfigManager.GetConfigEntity(entity) is not { } config)
        {
            return;
        }

        var (hasObject, hasInfo) = (config.hasObjectConfig, config.hasInfo);
        // Without an object config, or at level 0, the text is empty, and Arrange gives its room
        // to the texts.
        levelText.Text = hasObject && config.objectConfig.level > 0 ? $"  LVL\n<size=54>{config.objectConfig.level}</size>" : "";
        titleText.Text = hasInfo ? config.info.name : "";
        descriptionText.Text = ObjectDescription.GetObjectDescription(config, entity);
        picture.Sprite = hasInfo && !string.IsNullOrEmpty(config.info.image) ? SpriteManager.GetSprite(config.info.image) : null;
        sellButton.Node.Active = hasObject && !string.IsNullOrEmpty(config.objectConfig.sellCostCurrency);
        if (sellButton.Node.Active)
        {
            // Only an entity that has power and is not dead gets the second line: a power of 12
            // adds "-12" below the price.
            var losesPower = entity is { hasPower: true, isDeadObject: false };
            var lost = losesPower ? $"\n<size=32>-{entity.power.point}{Constants.UI.RichTextSprites.GetRichText("power")}</size>" : "";
            var coin = Constants.UI.RichTextSprites.GetCurrencyRichText(config.objectConfig.sellCostCurrency!);
            sellButton.Text.Text = $"Sell {coin}{config.objectConfig.sellCost}{lost}";
        }

        // The click handler reads the chain without a check, so the button must be away when there
        // is none.
        infoButton.Node.Active = config is { hasObjectChain: true, hasDiscoverable: true };
        ShowNext(entity, config);
        // Must come after the level text and both buttons are set, since Arrange shares out the
        // width by them.
        Arrange();
        ShowCard();
    }

    /// <summary>The stamina of a mole at work goes down while one looks.</summary>
    public void OnAnyHarvester(GameEntity entity, int currentStamina)
    {
        // The event may be about another harvester than the one on the card. For the right one
        // just the description is written, so layout and animation are left in peace.
        if (entity == Game.selectedCampObjectEntity && ConfigManager.GetConfigEntity(entity) is { } config)
        {
            descriptionText.Text = ObjectDescription.GetObjectDescription(config, entity);
        }
    }

    /// <summary>When the selection has only moved on, the card stays.</summary>
    public void OnAnySelectedCampObjectRemoved(GameEntity entity)
    {
        if (!Game.hasSelectedCampObject)
        {
            HideCard();
        }
    }

    protected override void Build()
    {
        var place = Node.AddRect("Card", Width, Height).At(Corner.Bottom);
        place.Add(new CardPlace());
        container = Kit.Panel(place, 0f, Height).Fill();
        container.Add(new TutorialPlace("object_card"));
        var well = Kit.Ground(container, new WellPart(), 140f, 140f, isHitTarget: false).At(Corner.Left, Margin);
        picture = Kit.Picture(well, "Camp@tree_1", 112f);
        levelText = Kit.Label(container, "", Theme.Type.Level with { LineHeight = 1.05f }, LevelWidth, Height);

        texts = container.AddRect("Texts");
        texts.Add(new VerticalLayout { Alignment = Corner.Left, Stretches = true });
        titleText = Kit.Label(texts, "", Theme.Type.CardName, 0f, 56f, Corner.Left);
        descriptionText = Kit.Text(texts, "", Theme.Type.Small with { LineHeight = 1.2f }, 0f, Corner.Left);

        sellButton = Kit.Button(container, Theme.Blue, "", 216f, 104f, OnSellButtonClicked);
        sellButton.Text.FontSize = 38f;
        infoButton = Kit.RoundButton(container, Theme.Blue, "info", InfoSize);
        infoButton.Place().At(Corner.Right, Corner.Center, -Margin - (InfoSize / 2f));
        nextPicture = infoButton.Node.GetInChildren<Image>()!;
        nextPicture.Fit = ImageFit.Snug;
        var missing = Kit.Ground(infoButton.Node, new PillPart(), 120f, 40f, isHitTarget: false, "Missing").At(Corner.Bottom, Corner.Center);
        missingText = Kit.Label(missing, "", Theme.Type.Small with { Size = Theme.Type.Smallest, Color = Theme.White }, 116f, 40f);
        infoButton.Clicked += OnInfoButtonClicked;
    }

    /// <summary>The card comes and goes by itself: its transitions are added when the screen has already gathered its own.</summary>
    protected override void OnInitialized()
    {
        group = container.Add<OpacityGroup>();
        transitions.Add(container.Add(new FadeTransition { canvasGroup = group, inDuration = .1f, outDuration = .15f }));
        transitions.Add(container.Add(new SlideTransition
        {
            inStartPosition = new Vector2(0f, -90f), outEndPosition = new Vector2(0f, -90f), outDuration = .15f, outEase = Easing.Functions.QuadraticEaseIn,
        }));
    }

    protected override void OnBeforeAppear()
    {
        ListenToCamp();
        if (Game.selectedCampObjectEntity is { } selected)
        {
            // Passing false gets by the handler's check for a lifted finger, which would otherwise
            // leave the card unfilled.
            OnAnySelectedCampObject(selected, isUp: false);
        }
        else
        {
            // With nothing selected the card is put away at once, without its transitions. The
            // flag has to follow, or the next ShowCard would take the card for open and return.
            container.Active = false;
            isOpen = false;
        }
    }

    /// <summary>What three of the kind become: its outline, until the player has seen it.</summary>
    private void ShowNext(GameEntity entity, ConfigEntity config)
    {
        // CanMerge is asked first because the merge config is then read without a check.
        var next = MergeRules.CanMerge(entity) ? ConfigManager.GetConfigEntity(config.mergeConfig.next) : null;
        var book = Contexts.sharedInstance.player.PlayerData().discoveryBook.discoveredObjects;
        // The picture sits on the info button, so without a next object the button gets its plain
        // info icon back.
        nextPicture.Sprite = ObjectPreview.PictureOf(next) ?? SpriteManager.GetSprite("Icons@info");
        // The outline needs both a discoverable next object and its absence from the book;
        // anything else keeps its normal look.
        nextPicture.Material = next is { hasDiscoverable: true } && !book.Contains(next.id.value) ? Material.Silhouette : null;

        // If the smallest group is 3 and the camp has two with this id, the pill reads "1 more".
        // With three or more it goes, unless the object is the highest of its kind.
        var missing = MergeSearch.SmallestGroup - Game.GetEntitiesWithId(entity.id.value).Count;
        var isTop = MergeRules.IsTop(entity);
        // The parent is the pill made in Build, so its ground and its words come and go together.
        missingText.Node.Parent!.Active = isTop || (next != null && missing > 0);
        missingText.Text = isTop ? "Highest" : $"{missing} more";
    }

    private void ShowCard()
    {
        // Moving from one object to the next while the card is open restarts neither the entrance
        // nor the wait for the second tap.
        if (isOpen)
        {
            return;
        }

        isOpen = true;
        container.Active = true;
        group.BlocksPointers = false;
        // Drops the call left over from an earlier opening. If the card opened at 0, closed at .2
        // and opened again at .3 seconds, that call would let it take taps at .5, not at .8.
        Stage.Tweens.CancelAll(this);
        Stage.Tweens.Call(TimeForSecondTap, () => group.BlocksPointers = true, this);
        Animate(TransitionType.Appear);
    }

    private void HideCard()
    {
        if (isOpen)
        {
            isOpen = false;
            Animate(TransitionType.Disappear);
        }
    }

    private void Animate(TransitionType type)
    {
        foreach (var transition in transitions)
        {
            // The callback reads isOpen when it runs, not when the animation starts. If the card
            // is opened again while it leaves, a late callback finds true and keeps the container
            // active.
            transition.Animate(type, () => container.Active = isOpen);
        }
    }

    /// <summary>The texts take what room the other parts leave.</summary>
    private void Arrange()
    {
        // The picture's well is 140 wide, so the next part starts at 18 + 140 + 18 = 176; with a
        // level the texts start at 176 + 66 + 18 = 260.
        var left = Margin + 140f + Margin;
        levelText.Place().At(Corner.Left, left);
        left += levelText.Text.Length > 0 ? LevelWidth + Margin : 0f;
        var right = Margin + (infoButton.Node.Active ? InfoSize + Margin : 0f);
        // The button is placed by its centre, hence 108, half its width. Beside the info button,
        // right is 18 + 108 + 18 = 144, which puts the centre 252 from the edge; the texts then
        // leave 144 + 216 + 18 = 378 free.
        sellButton.Place().At(Corner.Right, Corner.Center, -right - 108f);
        right += sellButton.Node.Active ? 216f + Margin : 0f;
        texts.Fill(left, 0f, right, 0f);
    }

    private void OnInfoButtonClicked()
    {
        if (Game.selectedCampObjectEntity is { } selected)
        {
            ChainInfoPopup.Open(ConfigManager.Of(selected).objectChain.id);
        }
    }

    private void OnSellButtonClicked()
    {
        if (Game.selectedCampObjectEntity is { } selected)
        {
            selected.isSellObject = true;
        }

        // Sent at each click, whether or not an object was still selected.
        AnalyticsUtils.SendUIEvent("sell", nameof(SelectedObjectPanel));
    }
}
