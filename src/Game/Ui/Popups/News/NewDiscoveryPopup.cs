/*
 * Celebrates the first sight of an object with its name, description, level and reward. Queue does
 * not open the popup at once but puts it in the popup queue with a delay. Build makes all parts a
 * single time, and OnPropertiesSet then switches each on or off by what the object's config
 * offers. Either a video or a still picture is shown, and the video is stopped once the popup has
 * gone.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows a kind of object that the player has seen for the first time, and what that has paid.</summary>
public sealed class NewDiscoveryPopup() : GamePopup<NewDiscoveryPopupProperties>(Id)
{
    public const string Id = "new_discovery_popup";

    private Label title = null!;
    private SceneNode picture = null!;
    private Image image = null!;
    private TeachingAnimation video = null!;
    private Label level = null!;
    private Label description = null!;
    private Label rewards = null!;

    public static void Queue(string discovered, IReadOnlyDictionary<string, double> rewards) => UIManager.Instance?.PopupQueue.Add(
        new PopupQueueEntry(Id, new NewDiscoveryPopupProperties { id = discovered, rewards = rewards }) { Delay = Constants.UI.NEWS_DELAY });

    protected override void Build()
    {
        var window = RewardWindow.Create(Node, 981f, "New discovery", ReportAndClose);
        var view = Kit.PictureWindow(window.Node, 869f, 560f);
        // The node around the view is kept, so that hiding it takes the frame away together with
        // the image.
        picture = view.Parent!;
        image = Kit.Picture(view, "shop", 720f, 464f);
        image.Fit = ImageFit.Standing;
        image.Place().At(Corner.Bottom, 0f, 54f);
        video = TeachingAnimation.Create(window.Node, 869f);
        title = Kit.Text(window.Node, "", Theme.Type.ObjectName, 840f);
        description = Kit.Text(window.Node, "", Theme.Type.Body, 780f);
        var well = Kit.Well(window.Node, 720f, 110f);
        rewards = Kit.Label(well, "", Theme.Type.Amount with { Size = 44f }, 680f, 110f);
        rewards.ShrinksToFit = true;
        RewardWindow.SetWayOn(Node, Kit.Button(window.Node, Theme.Gold, "GREAT", 420f, 150f, ReportAndClose));
        level = Kit.LevelPill(window.Node, 1);
        // The pill hangs on the window beside the laid out parts. Without this the layout would
        // place it in the column and the corner position below would not hold.
        level.Node.Parent!.Add(new LayoutElement { IgnoresLayout = true });
        ((RectNode)level.Node.Parent!).At(Corner.TopLeft, 82f, -148f);
    }

    protected override void OnPropertiesSet()
    {
        // An id that finds no config is allowed for: title, description and picture are then
        // hidden and the level falls to 0.
        var config = ConfigManager.GetConfigEntity(Properties?.id);
        var hasInfo = config is { hasInfo: true };
        title.Node.Active = description.Node.Active = hasInfo;
        if (hasInfo)
        {
            title.Text = config!.info.name;
            description.Text = ObjectDescription.GetObjectDescription(config, null);
            ObjectPreview.Show(image, config);
        }

        video.Play(hasInfo ? config!.info.video : null);
        // Reads the state that Play has just left behind, so Play must come first. The still
        // picture stands in only when the video's own frame is not active.
        picture.Active = hasInfo && !video.Node.Parent!.Active;

        var objectLevel = config is { hasObjectConfig: true } ? config.objectConfig.level : 0;
        // Level 0 stands for an object without levels, and its pill is hidden.
        level.Node.Parent!.Active = objectLevel >= 1;
        level.Text = $"LVL{objectLevel}";

        var paid = Properties?.rewards ?? new Dictionary<string, double>();
        // Missing rewards count as none, and the whole well goes, not just its text.
        rewards.Node.Parent!.Active = paid.Count > 0;
        // Each reward is its currency's rich text followed by the amount, with nothing between:
        // two rewards of 2 and 50 read as sign, 2, sign, 50.
        rewards.Text = "Your Rewards: "
            + string.Concat(paid.Select(static reward => $"{Constants.UI.RichTextSprites.GetCurrencyRichText(reward.Key)}{reward.Value}"));
    }

    /// <summary>
    /// Only after the popup is out of sight, so that the video does not vanish while the window
    /// still closes.
    /// </summary>
    protected override void OnAfterDisappear() => video.Play(null);

    protected override void OnBeforeAppear() => AppServices.Audio.PlayRandomEffectFromGroup(Constants.Audio.Group.OBJECT_DISCOVERED);
}

/// <summary>What was seen for the first time, and what that paid by id.</summary>
public sealed class NewDiscoveryPopupProperties : PopupProperties
{
    public string? id;
    public IReadOnlyDictionary<string, double>? rewards;
}
