using System.Globalization;
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Hangs over a land under fog: what it asks for, and the button that opens it once the player has enough power. While the
/// next land is out of sight, its marker waits among the counters.
/// </summary>
public sealed class LockedLandViewController : BaseViewController, IUnlockableListener, IStepped
{
    /// <summary>The picture that flies there when the power grows, and its target.</summary>
    public const string Power = "power";

    private const string ReadyToUnlock = "ReadyToUnlock";

    /// <summary>How far a marker leaves the middle of its land to stay on the screen.</summary>
    private const float Reach = 4f;

    /// <summary>From the marker's middle to beyond its end, in units of the interface like all that follows.</summary>
    private const float HalfWidth = 204f;
    private const float HalfHeight = 76f;

    /// <summary>What the counters and the daily wins above and the card with the buttons below take of the screen.</summary>
    private const float Header = 430f;
    private const float Footer = 596f;

    private const float FadeSpeed = 6f;
    private const float FillSpeed = 4f;

    private readonly Group<QuestEntity> quests = Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest);

    /// <summary>0 while the game shows the player something, as the rest of the interface is away then too, and on the way between its two places.</summary>
    private float presence = 1f;
    private bool isAway;
    private int requiredPower;
    private int shownPower;

    /// <summary>What the marker of the next land covers of the world; what hangs over objects gives way to it.</summary>
    public static Box Covered { get; private set; }

    /// <summary>What hangs over the land.</summary>
    public required SceneNode Marker { get; init; }

    public required OpacityGroup Visibility { get; init; }

    public required Button UnlockButton { get; init; }

    public required KelmButton KelmButton { get; init; }

    public required Label IndexTextLocked { get; init; }

    public required Label IndexTextUnlocked { get; init; }

    public required Label PowerText { get; init; }

    public required Bar PowerBar { get; init; }

    /// <summary>How the first land opens.</summary>
    public required Label Advice { get; init; }

    /// <summary>Where gained power flies to.</summary>
    public required RectNode PowerTarget { get; init; }

    public required ClipPlayer Anim { get; init; }

    /// <summary>The land that opens before all others that are still under fog.</summary>
    private bool IsNext => gameEntity is { hasLockedLand: true } land && Contexts.sharedInstance.game.GetEntityWithLockedLand(land.lockedLand.index - 1) is null;

    public override void Show(Entity entity)
    {
        base.Show(entity);
        var index = gameEntity!.lockedLand.index;
        IndexTextLocked.Text = IndexTextUnlocked.Text = index.ToString(CultureInfo.InvariantCulture);
        requiredPower = Lands.RequiredPower(index);
        Advice.Node.Active = index == 1;
        shownPower = -1;
        isAway = false;
        PowerBar.Value = 0f;
        Anim.Play("Locked");
        KelmButton.Interactable = gameEntity.isUnlockable;
    }

    public void Step()
    {
        ShowPower(Contexts.sharedInstance.player.playerDataEntity is { hasPower: true } player ? player.power.point : 0);
        if (Stage.Camera is { } camera && gameEntity is { hasPosition: true })
        {
            PlaceMarker(camera, gameEntity.position.value.Flat(), IsNext);
        }
    }

    public void OnUnlockable(GameEntity entity)
    {
        Anim.Play(ReadyToUnlock);
        Anim.Queue("Waiting");
        KelmButton.Interactable = entity.isUnlockable;
    }

    public override void ResetView()
    {
        Covered = default;
        base.ResetView();
    }

    protected override void OnWake()
    {
        UnlockButton.Clicked += OnUnlockButtonClicked;
        KelmButton.Refused += TellWhatIsMissing;
    }

    /// <summary>All of the view moves, as what lies far from its place is not drawn.</summary>
    private void PlaceMarker(Camera camera, Vector2 land, bool isNext)
    {
        var unit = Stage.Display.Scale / camera.PixelsPerUnit;
        var half = camera.HalfExtent / unit;
        var middle = (land - camera.Position) / unit;
        var near = FindRoom(middle, half);
        var leaves = Vector2.Distance(near, middle) * unit > Reach;

        var isShown = !Contexts.sharedInstance.input.isInputDisabled && leaves == isAway && (isNext || (!leaves && gameEntity!.isUnlockable));
        var change = FadeSpeed * Stage.Clock.DeltaTime;
        presence = Math.Clamp(presence + (isShown ? change : -change), 0f, 1f);
        isAway = presence == 0f ? leaves : isAway;

        var besideCounters = new Vector2(half.X - Theme.Space.ScreenEdge - HalfWidth, half.Y - Header);
        Node.Position = new Vector3(camera.Position + ((isAway ? besideCounters : near) * unit), Node.Position.Z);
        Marker.Scale = new Vector2(unit);
        Visibility.Alpha = presence;
        Visibility.BlocksPointers = presence > .5f;
        if (isNext)
        {
            var (place, size) = (Node.Position.Flat(), new Vector2(HalfWidth, HalfHeight) * unit);
            Covered = presence > 0f ? new Box(place - size, place + size) : default;
            FloatingImageManager.Instance.SetTarget(Power, PowerTarget);
        }
    }

    /// <summary>The place nearest to the land's middle that no part of the interface covers.</summary>
    private Vector2 FindRoom(Vector2 place, Vector2 half)
    {
        var y = Math.Min(Math.Max(place.Y, Footer - half.Y), half.Y - Header);
        var isBesideQuests = y + HalfHeight > half.Y - DailyQuestsPanel.GetBottom(quests.Count);
        var right = half.X - HalfWidth - Theme.Space.ScreenEdge;
        var left = Math.Min((isBesideQuests ? DailyQuestsPanel.Right : Theme.Space.ScreenEdge) + HalfWidth - half.X, right);
        return new Vector2(Math.Clamp(place.X, left, right), y);
    }

    private void ShowPower(int power)
    {
        var fraction = requiredPower > 0 ? Math.Min((float)power / requiredPower, 1f) : 1f;
        var missing = fraction - PowerBar.Value;
        PowerBar.Value = MathF.Abs(missing) < .002f ? fraction : PowerBar.Value + (missing * Math.Min(FillSpeed * Stage.Clock.DeltaTime, 1f));
        if (power == shownPower)
        {
            return;
        }

        shownPower = power;
        PowerText.Text = string.Create(CultureInfo.InvariantCulture, $"Power {power}/{requiredPower}");
    }

    private void OnUnlockButtonClicked()
    {
        if (gameEntity is { isUnlockable: true })
        {
            gameEntity.isUnlock = true;
        }
    }

    private void TellWhatIsMissing()
    {
        if (gameEntity is not { hasLockedLand: true } land)
        {
            return;
        }

        // The view goes to the land, and the text waits where it will be read.
        var place = isAway && Stage.Camera is { } seen ? seen.Position : Marker.WorldPosition.Flat();
        FloatingTextManager.ShowAt(place, $"Merge to gain power. {requiredPower} opens {Lands.NameOf(land.lockedLand.index)}.", duration: 3f);
        if (isAway && Contexts.sharedInstance.game.cameraEntity is { hasOrthographic: true } camera)
        {
            camera.ReplaceCameraTarget(land.position.value.Flat(), camera.orthographic.zoom, .75f, Easing.Functions.QuarticEaseOut);
        }
    }
}
