/*
 * Builds a reward well once and keeps handles to the nodes that change later. Create lays out the
 * picture, labels, icons and claim button, and gives the button the caller's action. After that
 * the owner calls SetContent for what can be won and Show for its state; the two write different
 * properties, so their order doesn't matter. No eligibility is worked out here: Show draws the
 * flags it is given.
 */
using System.Globalization;
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One reward in its well: to be won, to be claimed, taken, or locked for those without the boost.</summary>
internal sealed class TierReward : SceneComponent
{
    private const float Width = 372f;
    private const float Height = 234f;

    /// <summary>
    /// The picture's centre, measured from the left edge of the wide well. Show turns it into an
    /// offset from the well's centre.
    /// </summary>
    private const float Middle = 140f;

    /// <summary>Without the boost beside it.</summary>
    private static readonly Vector2 sizeAlone = new(763f, 286f);

    /// <summary>How far the thing gives way to the button.</summary>
    private const float Aside = -78f;

    private Image picture = null!;
    private Label amount = null!;
    private Label title = null!;
    private RectNode glow = null!;
    private GenericButton claimButton = null!;
    private SceneNode lockedImage = null!;
    private SceneNode claimedImage = null!;

    public static TierReward Create(SceneNode parent, bool isBoost, Action claimed)
    {
        var well = Kit.Ground(parent, new WellPart(), Width, Height, isHitTarget: false, isBoost ? "Boost" : "Free");
        if (isBoost)
        {
            // The size of zero doesn't matter, because Fill stretches the lining to the well with
            // a margin of 4.
            Kit.Ground(well, new LinedPart(Theme.White.WithAlpha(0f), Theme.Number.WithAlpha(.35f), 28f), 0f, 0f, isHitTarget: false).Fill(4f, 4f, 4f, 4f);
        }

        var glow = Kit.Ground(well, GlowPart.Cool, 260f, 230f, isHitTarget: false);
        var button = Kit.Button(well, Theme.Green, "CLAIM", 166f, 104f, claimed);
        button.Text.FontSize = 42f;
        button.Place().At(Corner.Right, -22f, 8f);
        var reward = well.Add(new TierReward
        {
            picture = Kit.Picture(well, "gift", 150f),
            amount = Kit.Label(well, "", Theme.Type.Amount with { Size = 40f }, 120f, 50f),
            title = Kit.Label(well, "", Theme.Type.ObjectName with { Size = 44f }, 290f, 130f, Corner.Left),
            glow = glow,
            claimButton = button,
            lockedImage = Kit.Icon(well, "lock", 58f).Place().At(Corner.TopRight, -10f, -8f),
            claimedImage = Kit.Icon(well, "check", 110f).Node,
        });
        return reward;
    }

    /// <summary>The first is the one to be seen.</summary>
    public void SetContent((string Id, int Count)[] things)
    {
        // The code below reads things[0], so an empty list must stop here; the picture and texts
        // then stay as they were.
        if (things is [])
        {
            return;
        }

        picture.Sprite = ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(things[0].Id));
        // Each thing gets a line of its own, such as a name followed by "x3". An id without a
        // config entity gives an empty name instead of failing.
        title.Text = string.Join("\n", things.Select(static thing => $"{ConfigManager.GetConfigEntity(thing.Id)?.info.name} {Times(thing.Count)}"));
        amount.Text = Times(things[0].Count);
    }

    /// <param name="isAlone">There is room to say what it is.</param>
    public void Show(bool isClaimed, bool canClaim, bool isLocked, bool isAlone = false)
    {
        claimButton.Node.Active = canClaim;
        claimedImage.Active = isClaimed;
        lockedImage.Active = isLocked;
        // Claimed goes before locked: a reward that is both is drawn at .4, not .75.
        picture.Alpha = isClaimed ? .4f : isLocked ? .75f : 1f;
        this.Place().SizeDelta = isAlone ? sizeAlone : new Vector2(Width, Height);
        title.Node.Active = isAlone;
        title.Alpha = isClaimed ? .5f : 1f;
        // Twice Middle is 280, so the text starts clear of the picture, which is 150 wide and
        // reaches from 65 to 215.
        title.Place().At(Corner.Left, 2f * Middle);

        // Alone, this is 140 - 763 / 2 = -241.5 from the centre, with or without a button.
        // Otherwise the picture moves to -78 while the button is shown, and back to 0 without it.
        var middle = isAlone ? Middle - (sizeAlone.X / 2f) : canClaim ? Aside : 0f;
        picture.Place().At(Corner.Center, middle, 8f);
        glow.At(Corner.Center, middle);
        ((RectNode)claimedImage).At(Corner.Center, middle);
        amount.Place().At(Corner.Bottom, middle + (canClaim ? 60f : 70f), 10f);
        // In the wide form the title already carries the counts, so the small amount would say
        // them twice.
        amount.Node.Active = !isClaimed && !isAlone;
    }

    /// <summary>
    /// A single thing gets no number: 1 gives an empty text, 3 gives "x3".
    /// </summary>
    private static string Times(int count) => count > 1 ? string.Create(CultureInfo.InvariantCulture, $"x{count}") : "";
}
