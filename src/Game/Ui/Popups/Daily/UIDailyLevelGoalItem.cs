/*
 * Draws one daily tier as a row, with a head on the left and a free and a VIP reward beside it.
 * Create builds the nodes once; Set binds the row to a config entity and works out its whole look
 * from the goal helper and the shop, so it can be called again to refresh. The button handlers use
 * the entity of the last Set, which must therefore come before any press. Claiming adds a command
 * to the player context and leaves the row as it is until the next Set.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One tier of the day: its medal, or the way to skip it, and its two rewards.</summary>
public sealed class UIDailyLevelGoalItem : SceneComponent
{
    /// <summary>
    /// Both the width of the head and the left edge of the free reward, so the one begins where the
    /// other ends.
    /// </summary>
    public const float FreeLeft = 164f;
    public const float Inset = 18f;

    private const float Width = 945f;
    private const float Height = 270f;

    /// <summary>Without the boost there is no strip above the list, and the rows share its room.</summary>
    private const float HeightAlone = 322f;
    private const string TierPrefix = "tier_";

    private Image tierImage = null!;
    private Label tierText = null!;
    private GenericButton skipTierButton = null!;
    private TierReward free = null!;
    private TierReward vip = null!;
    private ConfigEntity? entity;

    /// <summary>
    /// Needs an entity, so it throws before the first Set.
    /// </summary>
    private string TierId => entity!.id.value;

    public static SceneNode Create(SceneNode parent)
    {
        var node = Kit.Ground(parent, new RowPart(), Width, Height, isHitTarget: false, "Tier");
        // Build places its nodes under this component's own node, so the component has to be added
        // first.
        node.Add(new UIDailyLevelGoalItem()).Build();
        return node;
    }

    public void Set(ConfigEntity entity)
    {
        this.entity = entity;
        var (id, config, hasPass) = (TierId, entity.dailyLevelGoalConfig, GameServices.Shop.hasVIPPass);
        var (isReached, isCurrent) = (DailyLevelGoalHelper.IsGoalReached(id), DailyLevelGoalHelper.GetCurrentTier() == id);
        Node.Get<Shape>()!.Part = isReached || isCurrent ? new RowPart() : new CardPart(IsDark: true);
        // Cuts the prefix by length: "tier_3" gives "3". An id shorter than the prefix would
        // throw.
        tierText.Text = id[TierPrefix.Length..];
        tierText.Color = isReached ? Theme.Number : Color.FromHex("#a6a0d8");
        // Medal and skip button share nearly the same place in the head. Both hang on isCurrent,
        // so one of them is active and the other isn't.
        tierImage.Node.Active = !isCurrent;
        tierImage.Sprite = Pictures.Get("Icons@" + id);
        tierImage.Alpha = isReached ? 1f : .45f;
        skipTierButton.Node.Active = isCurrent;
        skipTierButton.Text.Text = $"<sprite name=skip>\n{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.GEM)}{config.skipCost}";

        // With both rewards, the free well spans 164 to 536 and the VIP well 555 to 927. Without
        // the offer, the free well widens to 763 and ends at the same 927, which is the row's 945
        // less the inset.
        var isBoostOffered = hasPass || GameServices.Shop.CanSell;
        vip.Node.Active = isBoostOffered;
        this.Place().SizeDelta = new Vector2(Width, isBoostOffered ? Height : HeightAlone);
        var (isFreeClaimed, isVIPClaimed) = (DailyLevelGoalHelper.IsClaimed(id, false), DailyLevelGoalHelper.IsClaimed(id, true));
        // The day's seed turns each action into its contents, and each amount is cut to a whole
        // number before it is multiplied: 5 of a thing in an action counted twice shows as 10.
        // Missing actions count as an empty list.
        SetPreview(config.freeRewardActions, free);
        SetPreview(config.vipRewardActions, vip);
        free.Show(isFreeClaimed, canClaim: isReached && !isFreeClaimed, isLocked: false, isAlone: !isBoostOffered);
        // Claiming takes a reached tier and the pass. A reward already claimed keeps its check
        // mark and gets no lock, even when the pass is gone.
        vip.Show(isVIPClaimed, canClaim: isReached && hasPass && !isVIPClaimed, isLocked: !hasPass && !isVIPClaimed);
    }

    /// <summary>A reward of chance shows what it will be: the day decides it.</summary>
    private static void SetPreview(Dictionary<string, int>? actions, TierReward reward) =>
        reward.SetContent([.. (actions ?? []).SelectMany(static action => ActionExtensions.GetActionContent(action.Key, DailyLevelGoalHelper.GetSeed())
            .Select(content => (content.Key, (int)content.Value * action.Value)))]);

    private void Build()
    {
        var node = this.Place();
        var head = node.AddRect("Head", FreeLeft, Height).At(Corner.Left);
        tierImage = Kit.Icon(head, "tier_1", 140f);
        tierImage.Place().At(Corner.Center, 0f, 22f);
        skipTierButton = Kit.Button(head, Theme.Blue, "", 134f, 108f, OnSkipTierButtonClicked);
        skipTierButton.Place().At(Corner.Center, 0f, 30f);
        skipTierButton.Text.FontSize = 34f;
        tierText = Kit.Label(head, "", Theme.Type.Amount with { Size = 36f }, FreeLeft, 44f);
        tierText.Place().At(Corner.Bottom, 0f, 22f);
        free = TierReward.Create(node, isBoost: false, OnFreeClaimButtonClicked);
        free.Place().At(Corner.Left, FreeLeft);
        vip = TierReward.Create(node, isBoost: true, OnVipClaimButtonClicked);
        vip.Place().At(Corner.Right, -Inset);
    }

    /// <summary>
    /// The id is read at the press, so the popup gets the tier the row shows now.
    /// </summary>
    private void OnSkipTierButtonClicked() => SkipTierPopup.Open(TierId);

    private void OnFreeClaimButtonClicked() => Claim(isVIP: false);

    private void OnVipClaimButtonClicked()
    {
        // The VIP claim asks for a connection first; the free one goes straight to Claim.
        if (GameServices.TimeService.IsConnected)
        {
            Claim(isVIP: true);
        }
        else
        {
            GenericPopup.ShowGenericPopup("Error", "Could not process transaction.\nPlease check your internet connection and try again.", "OK");
        }
    }

    /// <summary>
    /// Records the wish to claim as a command entity; nothing is granted at this point.
    /// </summary>
    private void Claim(bool isVIP) => Contexts.sharedInstance.player.CreateEntity().AddClaimDailyLevelGoalCmd(TierId, isVIP);
}
