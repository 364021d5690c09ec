namespace Quorvel.Shadeforge;

/// <summary>Gems are not spent by a finger in its rhythm: the player is asked first.</summary>
public static class GemQuestion
{
    public static void Ask(double price, string what, Action buy) => GenericPopup.Open(new GenericPopupProperties
    {
        title = "Gems",
        description = $"Spend {Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.GEM)}{price} on {what}?",
        showCloseButton = true,
        buttons =
        [
            new ButtonData("Spend", ButtonColor.Green, () =>
            {
                GenericPopup.Dismiss();
                buy();
            }),
        ],
    });
}
