/*
 * Holds the interface's palette, text styles and measures in one static class, built once on first
 * use. Gradients, button sets and ribbon sets are written as colour strings, which the two records
 * at the end turn into Gradient and Color objects through their second constructors. The nested
 * Type class composes its TextStyle values from the colours of Theme, so dependence runs one way,
 * from Type to Theme. If a colour string made its parser throw, the error would surface as a
 * TypeInitializationException at the first use of the class, far from the string itself.
 */
namespace Quorvel.Engine.Ui;

/// <summary>The look of the whole interface: colours, type, spaces, radii and times. Sizes are canvas units, times seconds.</summary>
public static class Theme
{
    public static readonly Color Ink = Color.FromHex("#1a1538");

    public static readonly Gradient Panel = new("#4a46a0, #322d78 .5, #28235f");
    public static readonly Gradient FrameRim = new("#bcb8ff, #7a74d6 .12, #5a53b8 .6, #453f9c");
    public static readonly Gradient FrameBody = new("#4d48a6, #37327f .45, #2b2667");
    public static readonly Gradient Well = new("#17133f, #211c57 .12, #262060");
    public static readonly Gradient Card = new("#cdc9ff, #a6a0f2 .3, #7f78dc .75, #6f68cf");
    public static readonly Gradient DarkCard = new("#5a54b4, #48429a");
    public static readonly Gradient Row = new("#8a84ea, #6a63cc .4, #5a53b8");
    public static readonly Gradient SelectedTab = new("#ece9ff, #b5b0f8 .4, #7f78dc");
    public static readonly Gradient Paper = new("#ffffff, #e3dfff");
    /// <summary>
    /// The alpha of .45 leaves more than half of what lies beneath visible, so the shade seen
    /// depends on the fill under it.
    /// </summary>
    public static readonly Color PanelLine = Color.FromHex("#a9a6ff").WithAlpha(.45f);
    /// <summary>
    /// The same hex opens Well and makes up Trough, each written out on its own; a new shade here
    /// doesn't reach them.
    /// </summary>
    public static readonly Color WellEdge = Color.FromHex("#17133f");
    public static readonly Color WellLight = Color.FromHex("#8f8be6").WithAlpha(.28f);
    public static readonly Color RowFoot = Color.FromHex("#352f80");
    public static readonly Color CardFoot = Color.FromHex("#453f9c");
    public static readonly Color FrameFoot = Color.FromHex("#312b7a");
    public static readonly Color FrameBodyEdge = Color.FromHex("#28235f");
    public static readonly Color Pill = Color.FromHex("#3a3480");
    public static readonly Color Trough = Color.FromHex("#17133f");

    /// <summary>Faces of buttons, and what belongs to them.</summary>
    public static readonly ButtonColors Gold = new("#fff0a0, #ffd04d .25, #ffae2b .7, #f28a1e", "#b7521b", "#8f3f1f");
    public static readonly ButtonColors Green = new("#c9f58f, #8fe070 .25, #5fcf6c .7, #3fb364", "#257a58", "#1b5f50");
    public static readonly ButtonColors Blue = new("#a5a1f5, #7d76dc .3, #5b53b8", "#352f80", "#2a2568");
    public static readonly ButtonColors Rose = new("#ffa79c, #f4647c .3, #d63a64 .75, #b32a5c", "#7c1a46", "#5e1548");
    public static readonly ButtonColors Disabled = new("#c2bfd8, #a19ebf .3, #827f9f", "#5c597c", "#55527a");

    /// <summary>Fills of bars.</summary>
    public static readonly Gradient GreenFill = new("#b6f08a, #63d471 .6, #41b866");
    public static readonly Gradient GoldFill = new("#fff0a0, #ffc23c .5, #f59a24");
    public static readonly Gradient SkyFill = new("#e6fffa, #3fc4e0 .5, #1f86b8");
    public static readonly Gradient RoseFill = new("#ffb0a4, #ea4a6c .5, #a82458");

    /// <summary>Cloth of title ribbons: band and tails.</summary>
    public static readonly RibbonColors RoseRibbon = new("#ff9a90, #ea4a6c .5, #c2325f", "#a82458", "#7c1a4c", "#5e1548");
    public static readonly RibbonColors GoldRibbon = new("#fff0a0, #ffc240 .5, #ee8f1f", "#c8631a", "#8f3f1f", "#8f3f1f");
    public static readonly RibbonColors GreyRibbon = new("#b7bcd8, #8488ae .5, #666994", "#54557f", "#3b3b62", "#3b3b62", HasLeaves: false);

    /// <summary>Colours of text.</summary>
    public static readonly Color White = Color.White;
    /// <summary>
    /// Large hands it to Result, ObjectName and Title, whose letters turn from white to this in the
    /// lower half.
    /// </summary>
    public static readonly Color LowerWhite = Color.FromHex("#dcd8ff");
    public static readonly Color Quiet = Color.FromHex("#d5d1ff");
    public static readonly Color Number = Color.FromHex("#ffdc6c");
    public static readonly Color Timer = Color.FromHex("#92f0ee");
    /// <summary>
    /// Serves two ends: the letters of OnLight, and the outlines of CardName, ObjectName and Title.
    /// A lighter value would weaken those outlines as well.
    /// </summary>
    public static readonly Color Dark = Color.FromHex("#2a2568");
    public static readonly Color Refusal = Color.FromHex("#ff8f8a");
    public static readonly Color DisabledText = Color.FromHex("#e8e6f4");
    public static readonly Color Selection = Color.FromHex("#5b53b8");
    public static readonly Color Link = Color.FromHex("#1078fc");

    /// <summary>Text styles. Nothing is set smaller than <see cref="Smallest"/>.</summary>
    public static class Type
    {
        /// <summary>
        /// A limit kept by hand, since TextStyle accepts any size; Count, at 32, sits right on it.
        /// </summary>
        public const float Smallest = 32f;

        /// <summary>
        /// Ink replaces the Dark that Large sets, while the lower colour stays. With a ring,
        /// TextStyle.Reach counts the outline three times: 3 * 8.5 + 10 = 35.5 units beyond the
        /// letters.
        /// </summary>
        public static readonly TextStyle Result = Large(168f) with { Outline = Ink, OutlineWidth = 8.5f, Depth = 10f, Ring = Color.FromHex("#6f66cf") };
        public static readonly TextStyle ObjectName = Large(80f);
        public static readonly TextStyle Title = Large(64f);
        public static readonly TextStyle CardName = new(FontWeight.Black, 44f) { Outline = Dark };
        /// <summary>
        /// No width is given, so OutlineFor derives it: .085 * 38 = 3.23 is under the floor of 4,
        /// and 4 is used. Title, at 64, gets 5.44.
        /// </summary>
        public static readonly TextStyle Amount = new(FontWeight.Black, 38f) { Outline = Ink };
        public static readonly TextStyle Body = new(FontWeight.Bold, 38f) { Color = Quiet };
        public static readonly TextStyle Small = new(FontWeight.Bold, 34f) { Color = Quiet };
        public static readonly TextStyle OnLight = new(FontWeight.Bold, 34f) { Color = Dark };
        public static readonly TextStyle Level = new(FontWeight.Bold, 34f) { Color = Number };
        public static readonly TextStyle Count = new(FontWeight.Bold, 32f) { Outline = Rose.TextOutline };
        /// <summary>
        /// The width is set because the size alone would give only .085 * 48 = 4.08.
        /// </summary>
        public static readonly TextStyle Toast = new(FontWeight.Black, 48f) { Outline = Ink, OutlineWidth = 7f };

        private static TextStyle Large(float size) => new(FontWeight.Black, size) { LowerColor = LowerWhite, Outline = Dark };
    }

    public static class Space
    {
        public const float Small = 14f;
        public const float Medium = 20f;
        public const float Large = 28f;
        public const float ScreenEdge = 44f;
    }

    public static class Radius
    {
        public const float Frame = 60f;
        public const float Panel = 34f;
        public const float Card = 40f;
        public const float Paper = 24f;

        /// <summary>
        /// Grows with the height and stops at 56: a height of 100 gives 36, one of 200 would give
        /// 72 and gets 56. The cap takes hold from about 156 units.
        /// </summary>
        public static float Button(float height) => MathF.Min(.36f * height, 56f);
    }

    public static class Time
    {
        public const float Press = .05f;
        public const float Release = .8f;
        public const float PopupIn = .2f;
        public const float PopupOut = .15f;
        public const float DarkGround = .25f;
        public const float RowDelay = .04f;
        public const float Toggle = .15f;
        public const float Badge = .3f;
    }
}

/// <summary>Face, lip below it and outline of the text of a button.</summary>
public sealed record ButtonColors(Gradient Face, Color Lip, Color TextOutline)
{
    public ButtonColors(string face, string lip, string textOutline)
        : this(new Gradient(face), Color.FromHex(lip), Color.FromHex(textOutline))
    {
    }
}

/// <summary>Band, the two ends of the tails' gradient and the outline of the text of a ribbon.</summary>
public sealed record RibbonColors(Gradient Band, Gradient Tail, Color Fold, Color TextOutline, bool HasLeaves)
{
    /// <summary>
    /// The tailFoot string is used twice, as the second end of the tail's gradient and as the fold,
    /// so RoseRibbon's #7c1a4c lands in both. HasLeaves keeps its capital because GreyRibbon passes
    /// it by that name; left out, it is true.
    /// </summary>
    public RibbonColors(string band, string tailTop, string tailFoot, string textOutline, bool HasLeaves = true)
        : this(new Gradient(band), new Gradient($"{tailTop}, {tailFoot}"), Color.FromHex(tailFoot), Color.FromHex(textOutline), HasLeaves)
    {
    }
}
