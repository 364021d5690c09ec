/*
 * Announces a level the player has reached and the upgrade points that came with it. Queue puts
 * the popup in line with its numbers instead of showing it at once. Build lays out the fixed
 * parts, and OnBeforeAppear writes the numbers from Properties into the two labels just before
 * they are seen.
 */
using System.Globalization;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Celebrates the player's new level and says what it has paid.</summary>
public sealed class LevelUpPopup() : GamePopup<LevelUpPopupProperties>(Id)
{
    public const string Id = "level_up_popup";

    private Label level = null!;
    private Label description = null!;

    /// <summary>
    /// Both numbers are fixed at the time of the call, so later changes to the player do not alter
    /// the news. Without a UIManager the call does nothing.
    /// </summary>
    public static void Queue(int level, int upgradePoints) => UIManager.Instance?.PopupQueue.Add(
        new PopupQueueEntry(Id, new LevelUpPopupProperties { level = level, upgradePoints = upgradePoints }) { Delay = Constants.UI.NEWS_DELAY });

    protected override void Build()
    {
        var window = RewardWindow.Create(Node, 860f, "Level up", ReportAndClose);
        var place = Kit.PictureWindow(window.Node, 748f, 480f);
        Kit.Ground(place, GlowPart.Warm, 620f, 560f, isHitTarget: false);
        Kit.Icon(place, "xp", 370f).Place().At(Corner.Center, 0f, 10f);
        level = Kit.Label(place, "", Theme.Type.ObjectName with { Size = 120f, Outline = Theme.Green.TextOutline }, 300f, 160f);
        description = Kit.Text(window.Node, "", Theme.Type.ObjectName with { LineHeight = 1.2f }, 700f);
        Kit.Text(window.Node, "Spend the points on Moth, your drone.", Theme.Type.Body, 700f);
        RewardWindow.SetWayOn(Node, Kit.Button(window.Node, Theme.Gold, "GREAT", 420f, 150f, ReportAndClose));
    }

    protected override void OnBeforeAppear()
    {
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.DAILY_QUEST_COMPLETED);
        // Needs Properties to be set, as Queue does; there is no fallback for a popup shown
        // without them.
        var (reached, points) = (Properties!.level, Properties.upgradePoints);
        level.Text = reached.ToString(CultureInfo.InvariantCulture);
        // Level 5 with 2 points reads "Level 5!" and below it "+2", followed by the currency's
        // rich text.
        description.Text = $"Level {reached}!\n+{points}{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.UPGRADE_POINT)}";
    }
}

/// <summary>What "level_up_popup" tells the player.</summary>
public sealed class LevelUpPopupProperties : PopupProperties
{
    public int level;
    public int upgradePoints;
}
