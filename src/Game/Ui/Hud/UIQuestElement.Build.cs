/*
 * Builds the node tree of a quest row and keeps the references through which the row is changed
 * later. Create makes the node and has Build set up the body, its picture well and the fold
 * button; BuildProgress and BuildClaim fill one content area with two containers at the same
 * place, one for the running quest and one for its reward. SetWidth and ShowFolding serve the
 * collapsing: one sets the widths, the other turns the arrow and switches what only a folded row
 * has.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

public sealed partial class UIQuestElement
{
    private const float BodyHeight = 200f;
    private const float TextsLeft = 136f;
    private const float TextsRight = 44f;
    /// <summary>
    /// SetWidth takes off the same two margins, so in a fully open row the content is just as wide
    /// as the words.
    /// </summary>
    private const float TextsWidth = uncollapsedWidth - TextsLeft - TextsRight;

    private static readonly TextStyle words = Theme.Type.Small with { Size = Theme.Type.Smallest, Color = Theme.White, Outline = Theme.Ink, LineHeight = 1.1f };

    private RectNode element = null!;
    private OpacityGroup canvasGroup = null!;
    private RectNode container = null!;
    private RectNode body = null!;
    private Image preview = null!;
    private Image reward = null!;
    private DailyQuestWidgetStar star = null!;
    private ClipArea contentMask = null!;
    private RectNode activeContainer = null!;
    private Label description = null!;
    private Bar progressionFill = null!;
    private Label currentProgression = null!;
    private RectNode claimContainer = null!;
    private RectNode arrowImage = null!;
    private RectNode foldedRow = null!;

    /// <summary>Whether the words leave the count below them free: three lines would touch it.</summary>
    public static bool HasRoomFor(string text) => new Label(text, words).PreferredHeightFor(TextsWidth) < 2.5f * words.Size * words.LineHeight;

    public static SceneNode Create()
    {
        var node = new RectNode("Quest") { SizeDelta = new Vector2(Width, Height) };
        // The component must be on the node before Build runs, as Build starts from the node's own
        // place and height.
        node.Add(new UIQuestElement()).Build();
        return node;
    }

    private void Build()
    {
        element = this.Place();
        defaultHeight = element.Height;
        canvasGroup = element.Add<OpacityGroup>();
        container = element.AddRect("Container", Width, BodyHeight).At(Corner.TopLeft);
        body = Kit.Panel(container, uncollapsedWidth, BodyHeight).At(Corner.TopLeft);
        var well = Kit.Ground(body, new WellPart(), 104f, 104f, isHitTarget: false).At(Corner.Left, 16f);
        preview = Kit.Picture(well, "Camp@tree_2", 86f);
        star = DailyQuestWidgetStar.Create(well);

        // Has no width until SetWidth gives it one.
        var content = body.AddRect("Content", 0f, BodyHeight).At(Corner.TopLeft, TextsLeft);
        // The containers inside keep their full width when the content gets narrower, so it takes
        // this mask to cut them off. It starts disabled.
        contentMask = content.Add(new ClipArea { Outset = new Insets(10f, 0f, 0f, 0f), Enabled = false });
        BuildProgress(content);
        BuildClaim(content);

        // All of a folded row opens it, not only the small arrow.
        foldedRow = Kit.Ground(body, new PlainPart(Theme.White.WithAlpha(0f)), 0f, 0f).Fill();
        // Shares its handler with the arrow button. ShowFolding makes the row active only while
        // collapsed, so it does not lie over an open quest.
        foldedRow.Add<Button>().Clicked += OnCollapseButtonClicked;

        var fold = Kit.RoundButton(body, Theme.Blue, "arrow", 60f);
        fold.Place().At(Corner.Right, Corner.Center);
        fold.Clicked += OnCollapseButtonClicked;
        // The picture inside is kept, not the button, because only the arrow itself is turned.
        arrowImage = (RectNode)fold.Node.GetInChildren<Image>()!.Node;
    }

    private void BuildProgress(RectNode content)
    {
        activeContainer = content.AddRect("Progress", TextsWidth, BodyHeight).At(Corner.TopLeft);
        description = Kit.Label(activeContainer, "", words, TextsWidth, 108f, Corner.Left, wraps: true);
        // Words too long for the 108 units get smaller and do not run down into the bar.
        description.ShrinksToFit = true;
        description.Place().At(Corner.TopLeft, 2f, -12f);
        (progressionFill, currentProgression) = Kit.FigureBar(activeContainer, Theme.GoldFill, 206f, 16f, 38f);
        progressionFill.Place().At(Corner.BottomLeft, 2f, 16f);
        reward = Kit.Picture(activeContainer, "gift", 54f);
        reward.Fit = ImageFit.Snug;
        reward.Place().At(Corner.BottomRight, 0f, 6f);
    }

    private void BuildClaim(RectNode content)
    {
        claimContainer = content.AddRect("Claim", 278f, BodyHeight).At(Corner.TopLeft);
        var button = Kit.Button(claimContainer, Theme.Green, "CLAIM", 278f, 98f, OnClaimButtonClicked);
        button.Text.FontSize = 46f;
        button.Node.Add(new TutorialPlace("claim_button"));
        // Leaves out the button's lip and is rounded like the button, so the passing band shows
        // only on its face.
        var window = button.Place().AddRect("Shine").Fill(0f, 0f, 0f, ButtonPart.Lip(98f));
        window.Add(new ClipArea { Radius = Theme.Radius.Button(98f) });
        // The band's right edge is anchored to the window's left one, so it begins beside the
        // window and not on it.
        var band = Kit.Ground(window, new PlainPart(Theme.White.WithAlpha(.4f)), 40f, 160f, isHitTarget: false).At(Corner.Left, Corner.Right);
        band.Rotation = -20f;
        button.Node.Add(new UIShineEffect(window, band) { cooldown = 3f, pulseAfterShine = true, pulseTarget = preview.Node });
    }

    /// <summary>
    /// The margins take 180 together: a width of 480 leaves 300 for the content, while 150 would
    /// give -30 and is held at 0.
    /// </summary>
    private void SetWidth(float width)
    {
        body.Width = width;
        ((RectNode)contentMask.Node).Width = MathF.Max(0f, width - TextsLeft - TextsRight);
    }

    /// <summary>
    /// Only reads IsCollapsed, which must have its new value before the call; the widths are left
    /// to SetWidth.
    /// </summary>
    private void ShowFolding()
    {
        arrowImage.Rotation = IsCollapsed ? 180f : 0f;
        star.Node.Active = foldedRow.Active = IsCollapsed;
    }
}
