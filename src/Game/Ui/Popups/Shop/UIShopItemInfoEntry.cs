/*
 * Builds a small picture with a number beside it and sizes itself to the number. Create makes the
 * nodes once, and Set fills them and may be called again.
 */
using System.Globalization;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One part of what a product contains: a picture and how many of it.</summary>
public sealed class UIShopItemInfoEntry(Image image, Label amountText) : SceneComponent
{
    private const float MinWidth = 74f;
    private const float CharacterWidth = 26f;

    public static UIShopItemInfoEntry Create(SceneNode parent)
    {
        var node = parent.AddRect("Entry", MinWidth, 64f);
        var image = Kit.Picture(node, "gem", 48f);
        image.Place().At(Corner.Left, 4f);
        var text = Kit.Label(node, "", Theme.Type.Amount with { Size = 44f }, 0f, 0f, Corner.Left);
        text.Place().Fill(62f);
        return node.Add(new UIShopItemInfoEntry(image, text));
    }

    public void Set(string id, double amount)
    {
        image.Sprite = ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(id));
        // The cast drops any fraction, so 2.9 shows as 2.
        amountText.Text = ((int)amount).ToString(CultureInfo.InvariantCulture);
        // Grows with the digits: "250" has three characters, so the width is 74 + 3 × 26 = 152.
        this.Place().Width = MinWidth + (CharacterWidth * amountText.Text.Length);
    }
}
