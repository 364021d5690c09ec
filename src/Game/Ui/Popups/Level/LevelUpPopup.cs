using System.Globalization;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Celebrates the player's new level and says what it has paid.</summary>
public sealed class LevelUpPopup() : GamePopup<LevelUpPopupProperties>(Id)
{
    public const string Id = "level_up_popup";

    private const int RoundLevel = 5;

    private Label level = null!;
    private Label description = null!;

    /// <summary>The first level and each round one stop the game, when nothing else is open. The others are told in passing.</summary>
    public static void Queue(int level, int upgradePoints)
    {
        if (level == 1 || level % RoundLevel == 0)
        {
            var properties = new LevelUpPopupProperties { level = level, upgradePoints = upgradePoints };
            UIManager.Instance?.PopupQueue.Add(new PopupQueueEntry(Id, properties) { Delay = Constants.UI.NEWS_DELAY });
        }
        else
        {
            Fly(upgradePoints);
            NewsBanner.Show(Id, SpriteManager.GetSprite("Icons@xp"), $"Level {level}!", $"{Points(upgradePoints)} for Moth, your drone.");
        }
    }

    protected override void Build()
    {
        var window = RewardWindow.Create(Node, 860f, "Level up", ReportAndClose);
        var place = Kit.PictureWindow(window.Node, 748f, 480f);
        Kit.Ground(place, GlowPart.Warm, 620f, 560f, isHitTarget: false);
        Kit.Icon(place, "xp", 370f).Place().At(Corner.Center, 0f, 10f);
        level = Kit.Label(place, "", Theme.Type.ObjectName with { Size = 120f, Outline = Theme.Green.TextOutline }, 300f, 160f);
        description = Kit.Text(window.Node, "", Theme.Type.ObjectName with { LineHeight = 1.2f }, 700f);
        Kit.Text(window.Node, "Spend the points on Moth, your drone.", Theme.Type.Body, 700f);
        Kit.Button(window.Node, Theme.Gold, "GREAT", 420f, 150f, ReportAndClose);
    }

    protected override void OnBeforeAppear()
    {
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.DAILY_QUEST_COMPLETED);
        var (reached, points) = (Properties!.level, Properties.upgradePoints);
        level.Text = reached.ToString(CultureInfo.InvariantCulture);
        description.Text = $"Level {reached}!\n{Points(points)}";
    }

    /// <summary>Before that nobody would see them, behind the popup.</summary>
    protected override void OnAfterDisappear() => Fly(Properties?.upgradePoints ?? 0);

    private static void Fly(int points) =>
        FloatingImageManager.Instance.Fly("upoint", "drone_button", Stage.Current.Display.Size / 2, points, scaleDown: true);

    private static string Points(int count) => $"+{count}{Constants.UI.RichTextSprites.GetCurrencyRichText(Constants.Currencies.UPGRADE_POINT)}";
}

/// <summary>What "level_up_popup" tells the player.</summary>
public sealed class LevelUpPopupProperties : PopupProperties
{
    public int level;
    public int upgradePoints;
}
