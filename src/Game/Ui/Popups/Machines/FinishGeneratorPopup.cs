/*
 * Follows one working machine and offers to end its work for gems. OnBeforeAppear takes the entity
 * from Properties, listens to it and fills the window; from then on each generating event passes
 * the time left to Update, which derives both the clock and the price from it. Pressing the button
 * only marks the entity. The popup closes when the generating component is removed, whether the
 * work was rushed or ran its course.
 */
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows how long a machine still works, and finishes that at once for gems.</summary>
public sealed class FinishGeneratorPopup() : GamePopup<FinishGeneratorPopupProperties>(Id), IGeneratingListener, IGeneratingRemovedListener
{
    public const string Id = "finish_generator_popup";

    private PopupFrame window = null!;
    private Image imagePreview = null!;
    private Label objectTitle = null!;
    private Label remainingTimeText = null!;
    private GenericButton finishButton = null!;
    /// <summary>
    /// Set only while the popup shows a working machine. It is null before and after, and
    /// GetRemainingTime then returns 0.
    /// </summary>
    private GameEntity? generator;

    public static void Open(GameEntity machine) => UIManager.Instance?.ShowPopup(Id, new FinishGeneratorPopupProperties { entity = machine });

    public void OnGenerating(GameEntity entity, float duration, float generateTime) => Update(duration - generateTime);

    public void OnGeneratingRemoved(GameEntity entity) => Close();

    protected override void Build()
    {
        window = Kit.Window(Node, 860f, "", Close);
        var product = window.Node.AddRect("Product", 500f, 330f);
        imagePreview = Kit.OnStage(product, "juice_bottle", 360f, 280f);
        ((RectNode)imagePreview.Node.Parent!).At(Corner.Bottom);
        objectTitle = Kit.Label(window.Node, "", Theme.Type.CardName, 700f, 56f);
        remainingTimeText = Kit.Label(window.Node, "", Theme.Type.Title with { Color = Theme.Timer, LowerColor = null }, 700f, 80f);
        finishButton = Kit.Button(window.Node, Theme.Green, "", 560f, 150f, OnFinishButtonClicked);
    }

    protected override void OnBeforeAppear()
    {
        // With no machine at work there is nothing to listen to or to count, so the rest is left
        // out and generator stays null.
        if (Properties?.entity is not { hasGenerating: true } entity)
        {
            return;
        }

        generator = entity;
        Listen(entity);
        window.Ribbon.Title = ConfigManager.Of(entity).info.name;
        objectTitle.Text = GeneratorProduct.Show(entity, null, imagePreview) ?? "";
        Update(GetRemainingTime());
    }

    protected override void OnBeforeDisappear() => generator = null;

    private float GetRemainingTime() => generator is { hasGenerating: true } ? generator.generating.duration - generator.generating.generateTime : 0;

    private void Update(float remainingTime)
    {
        // The price falls as the time runs down, as it is reckoned anew from the time left. Only
        // the clock is held at 0; the cost gets the value as it is.
        var price = FinishGeneratorSystem.GetFinishCost(remainingTime);
        remainingTimeText.Text = UIUtils.FormatTime(MathF.Max(remainingTime, 0)).TrimEnd();
        // A price below 1 reads "FREE"; from 1 on it is the gem's rich text and the number.
        finishButton.Text.Text = "FINISH <size=70>"
            + (price < 1 ? "FREE" : Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.GEM) + price);
    }

    private void OnFinishButtonClicked()
    {
        // Reckoned at the moment of the press, so that the check uses the current price, and
        // Update shows that same price.
        var remainingTime = GetRemainingTime();
        Update(remainingTime);
        if (!GameServices.Wallet.CanAfford(Constants.Currencies.GEM, FinishGeneratorSystem.GetFinishCost(remainingTime)))
        {
            ShopPopup.Open(ShopPopup.Gems);
            AnalyticsUtils.SendStoreFunnelEvent("iap", "storeOpen", null, Id);
        }
        else if (generator is { isEnabled: true })
        {
            // Only sets the flag: no gems are taken here, and the popup stays open until
            // OnGeneratingRemoved. The check before it keeps the flag off an entity that is no
            // longer enabled.
            generator.isFinishGenerator = true;
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.JUICE_PRODUCTION_RUSHED, 1, 1);
        }

        Report("finish");
    }
}

/// <summary>The generator at work.</summary>
public sealed class FinishGeneratorPopupProperties : PopupProperties
{
    public GameEntity? entity;
}
