using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>The pieces of the interface arranged as on the camp's screen: for the eye, and to measure what a frame costs.</summary>
public static class HudExhibit
{
    public static void Build(RectNode root)
    {
        BuildTopBar(root);
        BuildQuests(root);
        BuildDailyWins(root);
        BuildCard(root);
        BuildTabs(root);
    }

    private static void BuildTopBar(RectNode root)
    {
        var xp = Kit.Panel(root, 150f, 58f, 29f).At(Corner.TopLeft, 140f, -64f);
        Kit.TextBar(xp, Theme.GreenFill, 112f, 32f, .62f, "62%").Bar.Place().At(Corner.Right, -14f);
        var badge = Kit.Ground(root, new DiscPart(Theme.Gold, 6f), 104f, 104f).At(Corner.TopLeft, 44f, -42f);
        Kit.Ground(badge, new DiscPart(Theme.Blue with { Face = Theme.Panel }, 0f, HasRing: false), 80f, 80f);
        Kit.Label(badge, "12", Theme.Type.Amount with { Size = 54f }, 104f, 104f);
        Kit.CurrencyPill(root, "gem", "36", 250f, hasPlus: true).Node.At(Corner.TopRight, -52f, -64f);
        var energy = Kit.CurrencyPill(root, "energy", "4", 140f, hasPlus: false).Node.At(Corner.TopRight, -362f, -64f);
        Kit.Label(energy, "04:12", Theme.Type.Amount with { Size = 34f, Weight = FontWeight.Bold, Color = Theme.Timer }, 120f, 40f).Place().At(Corner.Bottom, Corner.Center, 10f, -20f);
        Kit.CurrencyPill(root, "gold", "4 850", 240f, hasPlus: true).Node.At(Corner.TopRight, -556f, -64f);
    }

    private static void BuildQuests(RectNode root)
    {
        var column = root.AddRect("Quests", 455f, 600f).At(Corner.TopLeft, 32f, -208f);
        column.Add(new VerticalLayout { Spacing = 34f });
        var timer = Kit.Panel(column, 318f, 58f, 29f);
        Kit.Icon(timer, "clock", 62f).Place().At(Corner.Left, Corner.Center, 22f);
        Kit.Label(timer, "New in 5h 07m", Theme.Type.Small with { Color = Theme.White }, 260f, 58f).Place().At(Corner.Right, -8f);

        var quest = Kit.Panel(column, 455f, 136f);
        Kit.Picture(Kit.Well(quest, 100f, 100f).At(Corner.Left, 18f), "tree_4", 84f);
        Kit.Label(quest, "Grow 3 blossom trees", Theme.Type.Small with { Color = Theme.White, LineHeight = 1.1f }, 270f, 80f, Corner.Left, wraps: true).Place().At(Corner.TopLeft, 136f, -14f);
        Kit.Bar(quest, Theme.GoldFill, 190f, 22f, .66f).Place().At(Corner.BottomLeft, 138f, 18f);
        Kit.Label(quest, "2/3", Theme.Type.Level, 80f, 40f).Place().At(Corner.BottomRight, -22f, 8f);

        var done = Kit.Ground(column, new PanelPart { IsReady = true }, 455f, 136f);
        Kit.Icon(Kit.Well(done, 100f, 100f).At(Corner.Left, 18f), "gem", 84f);
        Kit.Button(done, Theme.Green, "CLAIM", 264f, 104f).Place().At(Corner.Right, -36f);
    }

    private static void BuildDailyWins(RectNode root)
    {
        var panel = Kit.Panel(root, 275f, 150f).At(Corner.TopRight, -44f, -208f);
        Kit.Label(panel, "Daily wins", Theme.Type.Small with { Color = Theme.White }, 240f, 50f).Place().At(Corner.Top, 0f, -12f);
        Kit.TextBar(panel, Theme.GoldFill, 190f, 42f, .6f, "3/5").Bar.Place().At(Corner.BottomLeft, 24f, 34f);
        Kit.Icon(panel, "gift", 96f).Place().At(Corner.BottomRight, -4f, 12f);
        Kit.Badge(panel, 1);
    }

    private static void BuildCard(RectNode root)
    {
        var card = Kit.Panel(root, 0f, 176f).FillBottom(176f, 344f, 44f, 44f);
        Kit.Picture(Kit.Well(card, 140f, 140f).At(Corner.Left, 18f), "tree_3", 110f);
        Kit.Label(card, "Round Tree", Theme.Type.CardName, 300f, 56f, Corner.Left).Place().At(Corner.TopLeft, 182f, -16f);
        Kit.LevelPill(card, 3).Node.Parent!.Get<Shape>()!.Place().At(Corner.TopLeft, 440f, -20f);
        Kit.Label(card, "Merge three to make it bloom.\nFruit ripens in 2 minutes.", Theme.Type.Small with { LineHeight = 1.2f }, 520f, 90f, Corner.Left, wraps: true)
            .Place().At(Corner.BottomLeft, 182f, 12f);
        Kit.Button(card, Theme.Blue, "Sell <sprite name=gold>15", 196f, 104f).Place().At(Corner.Right, -106f);
        Kit.RoundButton(card, Theme.Blue, "info", 72f).Place().At(Corner.Right, -18f);
    }

    private static void BuildTabs(RectNode root)
    {
        var x = 36f;
        foreach (var (icon, name, count) in (ReadOnlySpan<(string, string, int)>)[("shop", "Shop", 0), ("book", "Crew", 2), ("drone", "Drone", 1), ("settings", "Menu", 0)])
        {
            var button = Kit.RoundButton(root, Theme.Blue, icon, 128f, name).Place().At(Corner.BottomLeft, x, 84f);
            Kit.Badge(button, count);
            x += 150f;
        }

        var play = Kit.Button(root, Theme.Gold, "PLAY", 390f, 176f);
        play.Place().At(Corner.BottomRight, -44f, 64f);
        ((RectNode)play.Text.Node).Fill(20f, 0f, 20f, 44f);
        Kit.Label(play.Text.Node.Parent!, "Outpost 7", Theme.Type.Small with { Color = Theme.Gold.TextOutline }, 340f, 44f).Place().At(Corner.Bottom, 0f, 22f);
    }
}
