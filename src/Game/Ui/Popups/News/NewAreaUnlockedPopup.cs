using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Tells that the camp has the power for another land. Its one button lifts the fog there and lets the player watch.</summary>
public sealed class NewAreaUnlockedPopup() : GamePopup<NewAreaUnlockedPopupProperties>(Id)
{
    public const string Id = "new_area_unlocked_popup";

    private const float LandMargin = 2f;
    private const float ZoomForLength = .075f;
    private const float ZoomForUnknownLand = .5f;

    /// <summary>The fog takes half of it to go.</summary>
    private const float TimeThere = 3f;

    /// <summary>Where the clouds come to rest.</summary>
    private static readonly (Vector2 Place, float Size)[] Clouds =
    [
        (new(-290f, 110f), 400f), (new(300f, 130f), 420f), (new(-350f, -20f), 440f), (new(350f, 0f), 430f), (new(-280f, -190f), 420f), (new(290f, -200f), 440f),
    ];

    private readonly List<RectNode> clouds = [];
    private Image find = null!;
    private Label name = null!;
    private Label description = null!;

    public static void Queue(GameEntity land) =>
        UIManager.Instance?.PopupQueue.Add(new PopupQueueEntry(Id, new NewAreaUnlockedPopupProperties(land)) { Delay = Constants.UI.NEWS_DELAY });

    protected override void Build()
    {
        var window = RewardWindow.Create(Node, 860f, "New land", close: null);
        var view = Kit.PictureWindow(window.Node, 748f, 500f);
        foreach (var (_, size) in Clouds)
        {
            clouds.Add(Kit.Icon(view, "Camp@fog", size).Place().At(Corner.Center));
        }

        find = Kit.Picture(view, "Camp@press", 300f);
        find.Place().At(Corner.Bottom, 0f, 34f);
        name = Kit.Label(view, "", Theme.Type.ObjectName with { Size = 92f }, 700f, 110f);
        name.Place().At(Corner.Top, 0f, -22f);
        description = Kit.Text(window.Node, "", Theme.Type.Body, 700f);
        var show = AddButton(window.Node, Theme.Gold, "SHOW", 420f, 150f, "show", OnShowButtonClicked);
        show.Node.Add<EscapeKey>();
        RewardWindow.SetWayOn(Node, show);
    }

    protected override void OnBeforeAppear()
    {
        var land = Lands.Info(Properties!.index);
        (name.Text, description.Text) = (land?.name ?? "", land?.description ?? "");
        find.Sprite = SpriteManager.GetSprite(land?.image);
        AppServices.Audio.PlayEffect("new_area_unlocked");
        Part(0f);
        Stage.Tweens.CancelAll(this);
        Stage.Tweens.Value(this, 0f, 1f, 1.4f, Part).Delay(.3f).Ease(Easing.Functions.CubicEaseOut).InRealTime();
    }

    /// <summary>The fog gives way to both sides, and shows the name and the best find.</summary>
    private void Part(float fraction)
    {
        name.Alpha = find.Alpha = fraction;
        for (var i = 0; i < clouds.Count; i++)
        {
            var place = Clouds[i].Place;
            clouds[i].AnchoredPosition = new Vector2(place.X * (.3f + (.7f * fraction)), place.Y);
        }
    }

    private void OnShowButtonClicked()
    {
        var zoom = FindZoom(Properties!.index);
        if (Properties.landEntity is { isEnabled: true, isUnlockable: true } land)
        {
            land.isUnlock = true;
        }

        var game = Contexts.sharedInstance.game;
        if (!game.hasFocus)
        {
            game.SetFocus(Properties.position, zoom, TimeThere);
        }

        // What else was open would cover the land again.
        UIManager.Instance!.HideAllPopups();
    }

    /// <summary>So that the whole land is in view.</summary>
    private static float FindZoom(int land)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var tile in Contexts.sharedInstance.game.GetEntitiesWithLockedTile(land))
        {
            var place = tile.position.value.Flat();
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }

        return max.X < min.X ? ZoomForUnknownLand : (max - min + new Vector2(2f * LandMargin)).Length() * ZoomForLength;
    }
}

/// <summary>
/// The land that the player can open now. It may have opened by itself before the popup's turn comes, and then the entity
/// is empty: read from here which land it was and where it lies.
/// </summary>
public sealed class NewAreaUnlockedPopupProperties : PopupProperties
{
    public NewAreaUnlockedPopupProperties()
    {
    }

    public NewAreaUnlockedPopupProperties(GameEntity landEntity) =>
        (this.landEntity, index, position) = (landEntity, landEntity.lockedLand.index, landEntity.position.value);

    public GameEntity? landEntity { get; }

    public int index { get; }

    public Vector3 position { get; }
}
