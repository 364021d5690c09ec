/*
 * Builds a static page that explains the lack of a store and lists four sources of gems. Create
 * stacks the texts and rows in one column and returns its node, which the shop popup switches on
 * and off.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The page of gems where nothing is sold for money: it says where gems come from instead.</summary>
public static class ClosedStore
{
    private const float Width = 900f;

    public static RectNode Create(SceneNode page)
    {
        var node = page.AddRect("Closed", Width);
        node.Add(new VerticalLayout { Spacing = 20f, Alignment = Corner.Top, Padding = new Insets(0f, 60f) });
        // Only the height follows the content; the width stays at the fixed 900 that the texts and
        // rows are made for.
        node.Add(new ContentFitter(width: false, height: true));
        Kit.Picture(node, "shop_closed", 400f, 420f);
        Kit.Text(node, "Closed. Always was.", Theme.Type.Title with { Size = 56f }, Width);
        Kit.Text(node, "There is no store on this device. Nothing here costs money, and nothing is missing.", Theme.Type.Body with { Size = 38f }, 800f);
        // An empty node as a gap. With the layout's spacing of 20 on either side it parts the
        // notice from the list by 100.
        node.AddRect("Space", Width, 60f);
        Kit.Text(node, "Gems come from", Theme.Type.Body with { Size = 40f, Color = Theme.Number }, Width);
        AddSource(node, "Camp@tree_4", "Discoveries", "Every new one pays.");
        AddSource(node, "Camp@boulder", "Boulders", "Four knocks, one gem.");
        AddSource(node, "quest", "Quests", "The patient way.");
        AddSource(node, "Camp@wishing_well", "Wishing well", "It throws coins back. Now and then a gem.");
        return node;
    }

    /// <summary>Flat, as there is nothing to press.</summary>
    private static void AddSource(RectNode page, string picture, string name, string text) =>
        Kit.Row(page, Width, picture, name, text, 150f).Node.Get<Shape>()!.Enabled = false;
}
