/*
 * Lays out the parts that Kit makes on two tall canvases, one for widgets and their states, one
 * for cards, pictures and the result screen. Each part is created under the root and then moved by
 * Put, which counts from the top left corner with y growing downwards. The positions are fixed
 * numbers, so a part that grows does not push its neighbours away. No game is started here; states
 * such as pressed or unpayable are set by hand.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Every piece of the interface in all its states, to look at.</summary>
public static class UiGallery
{
    private static readonly TextStyle Caption = Theme.Type.Small with { Size = 30f, Color = Color.FromHex("#c9f3e6") };

    public static void Register()
    {
        // Both pictures are 1125 wide, and the positions below are reckoned for that width. The
        // height has to cover the lowest part: the text field ends at 2270 + 84 = 2354, within
        // 2390.
        Gallery.Add("ui-things", stage => ShowThings(CreateCanvas(stage)), new Vector2(1125f, 2100f), afterSeconds: 1f);
        Gallery.Add("ui-widgets", stage => ShowWidgets(CreateCanvas(stage)), new Vector2(1125f, 2390f));
    }

    /// <summary>A canvas that fills the picture, on plain ground.</summary>
    public static RectNode CreateCanvas(Stage stage)
    {
        var root = new RectNode("Canvas") { Parent = stage.Root };
        root.Add(new UiCanvas());
        // Added before all else, so that it is the first child and the parts come after it.
        root.AddRect("Ground").Fill().Add(new Fill(Color.FromHex("#2f7278")));
        return root;
    }

    private static void ShowWidgets(RectNode root)
    {
        Text(root, 40f, 26f, "gold: the one main step");
        // Three columns start at 40, 404 and 768. A button of 322 ends at 362 and leaves a gap of
        // 42; the last one is 310 wide and ends at 1078.
        Put(Kit.Button(root, Theme.Gold, "PLAY", 322f, 150f), 40f, 70f);
        Text(root, 404f, 26f, "green: buy, claim, yes");
        Put(Kit.Button(root, Theme.Green, "CLAIM", 322f, 150f), 404f, 70f);
        Text(root, 768f, 26f, "blue: all others");
        Put(Kit.Button(root, Theme.Blue, "Later", 310f, 150f), 768f, 70f);

        Text(root, 40f, 246f, "pressed");
        var pressed = Kit.Button(root, Theme.Gold, "PLAY", 322f, 106f);
        Put(pressed, 40f, 290f);
        // The look is switched directly, without a press, so the button stays in this state for
        // the picture.
        pressed.Node.Get<ButtonLook>()!.Show(ControlState.Pressed);
        Text(root, 404f, 246f, "cannot pay");
        var poor = Kit.Button(root, Theme.Green, "<sprite name=gem> 40", 322f, 106f);
        poor.Button.Interactable = false;
        Put(poor, 404f, 290f);
        Text(root, 768f, 246f, "rose: delete, with badge");
        var delete = Kit.Button(root, Theme.Rose, "Delete", 310f, 106f);
        Put(delete, 768f, 290f);
        Kit.Badge((RectNode)delete.Node, 3);

        Text(root, 40f, 426f, "list row");
        var row = Kit.Row(root, 690f, "shield", "Shield", "LVL 3");
        Put(row.Node, 40f, 476f);
        // A child of the row, so it is placed from the row's right edge and not with Put.
        Kit.Button(row.Node, Theme.Green, "<sprite name=upgrade_point> 15", 204f, 104f).Place().At(Corner.Right, -20f);
        Text(root, 768f, 426f, "tabs");
        var tab = Kit.Tab(root, "gold", "Gold", 156f);
        tab.IsSelected = true;
        Put(tab, 768f, 494f);
        Put(Kit.Tab(root, "gem", "Gems", 156f), 930f, 494f);
        // The strip under the tabs runs from 762 to 1092. The tabs reach from 768 to 924 + 6 + 156
        // = 1086, so it stands out by 6 on either side.
        Put(Kit.Ground(root, new PlainPart(Theme.Ink, 9f), 330f, 18f), 762f, 638f);

        Text(root, 40f, 686f, "progress bars");
        // The filled part and the text are separate arguments: .62 goes with "62%", and .667 below
        // with "2/3". Changing one does not change the other.
        Put(Kit.TextBar(root, Theme.GreenFill, 328f, 40f, .62f, "62%").Bar, 44f, 734f);
        Put(Kit.TextBar(root, Theme.GoldFill, 328f, 40f, .667f, "2/3").Bar, 44f, 796f);
        Put(Kit.Bar(root, Theme.SkyFill, 328f, 30f, .85f), 44f, 858f);
        Put(Kit.Bar(root, Theme.RoseFill, 328f, 30f, .25f), 44f, 920f);
        Text(root, 404f, 686f, "pills");
        Put(Kit.CurrencyPill(root, "gold", "4 850", 250f, hasPlus: true).Node, 416f, 742f);
        var energy = Kit.CurrencyPill(root, "energy", "4", 170f, hasPlus: false).Node;
        Put(energy, 420f, 832f);
        // Hung on the pill itself, so it moves along with it; the negative offset takes it
        // downwards.
        Kit.Label(energy, "04:12", Theme.Type.Amount with { Size = 36f, Weight = FontWeight.Bold, Color = Theme.Timer }, 120f, 40f).Place().At(Corner.Bottom, Corner.Center, 0f, -18f);
        Text(root, 700f, 686f, "toggle");
        Put(Kit.Toggle(root, true), 706f, 742f);
        Put(Kit.Toggle(root), 880f, 742f);
        Put(Kit.Ground(root, new DiscPart(Theme.Rose), 54f, 54f), 1034f, 748f);
        // The returned node sits inside a holder, so the parent is moved to take the whole pill
        // along. The cards and the stage in ShowThings are handled the same way.
        Put(Kit.LevelPill(root, 4).Node.Parent!, 712f, 842f);

        Text(root, 40f, 990f, "popup: frame, ribbon, close button, rows");
        // The close button needs an action, and here it does nothing. With 1013 of 1125 taken, a
        // left edge of 56 centres the frame.
        var frame = Kit.Frame(root, 1013f, 430f, "Settings", static () => { });
        Put(frame.Node, 56f, 1128f);
        ShowSetting(frame.Node, "sound_on", "Sound", true, 96f);
        // Each setting is 122 high: the first ends at 96 + 122 = 218, so this one starts 24 lower
        // and ends at 364 of the frame's 430.
        ShowSetting(frame.Node, "music_off", "Music", false, 242f);
        Put(Kit.Ribbon(root, Theme.GoldRibbon, "Reward"), 80f, 1640f);
        Put(Kit.Ribbon(root, Theme.GreyRibbon, "Loss"), 640f, 1640f);

        Text(root, 40f, 1810f, "over objects: collect, ready to start, parts missing, at work");
        Put(Kit.Bubble(root, BubblePart.Collect, "juice_bottle").Ground, 60f, 1862f);
        var ready = Kit.Bubble(root, BubblePart.Ready, "juice_bottle").Ground;
        Put(ready, 240f, 1862f);
        // The sign that it is ready to start is a disc with an icon, added to the bubble as a
        // child.
        Kit.Icon(Kit.Ground(ready.Node, new DiscPart(Theme.Green, 5f, HasRing: false), 48f, 48f).At(Corner.BottomRight, Corner.Center, -12f, 14f), "play", 40f);
        var missing = Kit.Bubble(root, BubblePart.Missing, "juice_bottle");
        missing.Picture.Alpha = .5f;
        Put(missing.Ground, 420f, 1862f);
        // The last number is how far the work has come, here 70 percent.
        Put(Kit.Bubble(root, BubblePart.AtWork, "juice_bottle", .7f).Ground, 600f, 1862f);
        Put(Kit.Ground(root, new LampPart(), 52f, 52f), 830f, 1890f);
        Put(Kit.Ground(root, new StagePart(), 152f, 64f), 930f, 1890f);

        Text(root, 40f, 2080f, "tooltip, floating texts, text field");
        Put(Kit.Paper(root, "A tap gathers the fruit.\nThree make juice.", 426f, PaperPointer.Down).Node, 44f, 2130f);
        Put(Kit.Label(root, "+60", Theme.Type.Toast with { Color = Theme.Number }, 480f, 60f), 560f, 2110f);
        Put(Kit.Label(root, "Not enough space!", Theme.Type.Toast with { Color = Theme.Refusal }, 480f, 60f), 560f, 2180f);
        Put(Kit.TextField(root, 440f, 84f, "Your e-mail"), 580f, 2270f);
    }

    private static void ShowThings(RectNode root)
    {
        root.AddRect("Shade").Fill().Add(new Shape(new DarkGroundPart()));
        Put(Kit.Card(root, "Burrow", 1, "burrow", Theme.Gold, "FREE", null, isFree: true).Node, 80f, 60f);
        Put(Kit.Card(root, "Lantern Tree", 5, "tree_5", Theme.Green, "<sprite name=gem> 25", null).Node, 556f, 60f);
        Put(Kit.LockedCard(root, "Not discovered yet").Picture.Node.Parent!, 80f, 564f);
        var window = Kit.PictureWindow(root, 448f, 476f);
        // The window is kept for its content, while its parent is what gets placed; the tree below
        // is put inside the window.
        Put(window.Parent!, 556f, 564f);
        var tree = Kit.Picture(window, "tree_4", 300f, 330f);
        tree.Fit = ImageFit.Standing;
        tree.Place().At(Corner.Bottom, 0f, 60f);

        // Starts left of the canvas on purpose: -138 + 1400 / 2 = 562, the middle of 1125. The
        // chest shares it, as 262 + 600 / 2 = 562, and is added later so that it lies over the
        // rays.
        Put(Kit.Rays(root, 1400f), -138f, 800f);
        Put(Kit.OnStage(root, "chest", 600f, 330f).Node.Parent!, 262f, 1330f);
        Put(Kit.Label(root, "CLEARED!", Theme.Type.Result, 1125f, 200f), 0f, 1620f);
        Put(Kit.LoadingLamps(root), 60f, 1080f);
    }

    private static void ShowSetting(RectNode frame, string icon, string name, bool isOn, float top)
    {
        // The distance from the top is given as a positive number and negated, because offsets
        // count upwards.
        var row = Kit.Ground(frame, new RowPart(), 900f, 122f).At(Corner.Top, 0f, -top);
        Kit.Icon(row, icon, 90f).Place().At(Corner.Left, 24f);
        // The icon ends at 24 + 90 = 114, so the name starts after a gap of 24.
        Kit.Label(row, name, Theme.Type.CardName with { Size = 46f }, 500f, 60f, Corner.Left).Place().At(Corner.Left, 138f);
        Kit.Toggle(row, isOn).Place().At(Corner.Right, -28f);
    }

    /// <summary>
    /// The box is 400 wide but the columns are 364 apart, so a caption with a neighbour to its
    /// right must stay shorter than that.
    /// </summary>
    private static void Text(RectNode root, float x, float y, string text) =>
        Put(Kit.Label(root, text, Caption, 400f, 36f, Corner.Left), x, y);

    private static void Put(SceneComponent part, float x, float y) => Put(part.Node, x, y);

    /// <summary>
    /// The node must be a RectNode, or the cast throws. The sign of y is turned here, which lets
    /// the callers count downwards.
    /// </summary>
    private static void Put(SceneNode node, float x, float y) => ((RectNode)node).At(Corner.TopLeft, x, -y);
}
