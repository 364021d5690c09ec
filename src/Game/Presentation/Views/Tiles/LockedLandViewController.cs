using System.Globalization;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Hangs over a land under fog: what it asks for, and the button that opens it once the player has enough power.</summary>
public sealed class LockedLandViewController : BaseViewController, IUnlockableListener, IStepped
{
    private const string ReadyToUnlock = "ReadyToUnlock";

    /// <summary>How far a marker leaves the middle of its land to stay on the screen; that of the next land goes any way.</summary>
    private const float Reach = 2.5f;

    /// <summary>From the marker's middle to beyond its end.</summary>
    private const float HalfWidth = 2.3f;

    /// <summary>
    /// What the counters and the daily wins above and the card with the buttons below take of the screen, in units of
    /// the interface.
    /// </summary>
    private const float Header = 430f;
    private const float Footer = 596f;

    private const float FadeSpeed = 6f;

    private readonly Group<QuestEntity> quests = Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest);

    /// <summary>0 while the game shows the player something: the rest of the interface is away then too.</summary>
    private float presence = 1f;
    private int requiredPower;
    private int shownPower;

    /// <summary>What hangs over the land.</summary>
    public required SceneNode Marker { get; init; }

    public required OpacityGroup Visibility { get; init; }

    public required Button UnlockButton { get; init; }

    public required KelmButton KelmButton { get; init; }

    public required Label IndexTextLocked { get; init; }

    public required Label IndexTextUnlocked { get; init; }

    public required Label PowerText { get; init; }

    public required ClipPlayer Anim { get; init; }

    public override void Show(Entity entity)
    {
        base.Show(entity);
        var index = gameEntity!.lockedLand.index;
        IndexTextLocked.Text = IndexTextUnlocked.Text = index.ToString(CultureInfo.InvariantCulture);
        requiredPower = RequiredPower(index);
        shownPower = -1;
        Anim.Play("Locked");
        KelmButton.Interactable = gameEntity.isUnlockable;
    }

    public void Step()
    {
        ShowPower(Contexts.sharedInstance.player.playerDataEntity is { hasPower: true } player ? player.power.point : 0);
        var change = FadeSpeed * Stage.Clock.DeltaTime;
        presence = Math.Clamp(presence + (Contexts.sharedInstance.input.isInputDisabled ? -change : change), 0f, 1f);
        if (Stage.Camera is { } camera)
        {
            PlaceMarker(camera);
        }
    }

    public void OnUnlockable(GameEntity entity)
    {
        Anim.Play(ReadyToUnlock);
        Anim.Queue("Waiting");
        KelmButton.Interactable = entity.isUnlockable;
    }

    protected override void OnWake() => UnlockButton.Clicked += OnUnlockButtonClicked;

    private void PlaceMarker(Camera camera)
    {
        var isNext = gameEntity is { hasLockedLand: true } land && Contexts.sharedInstance.game.GetEntityWithLockedLand(land.lockedLand.index - 1) is null;
        var reach = isNext ? float.MaxValue : Reach;
        var (half, view) = (camera.HalfExtent, camera.Position - Node.WorldPosition.Flat());
        var room = Math.Max(0f, half.X - HalfWidth);
        var unit = Stage.Display.Scale / camera.PixelsPerUnit;
        var top = view.Y + half.Y - (Header * unit);
        var bottom = view.Y - half.Y + (Footer * unit);
        var y = isNext ? Math.Min(Math.Max(0f, bottom), top) : 0f;

        // The list of quests may stand at the left edge.
        var isBesideQuests = y > view.Y + half.Y - (unit * DailyQuestsPanel.GetBottom(quests.Count));
        var left = isBesideQuests ? (unit * DailyQuestsPanel.Right) - half.X + HalfWidth : -room;
        var x = Math.Clamp(Math.Clamp(0f, view.X + Math.Min(left, room), view.X + room), -reach, reach);
        Marker.Position = Marker.Position with { X = x, Y = y };
        Visibility.Alpha = (isNext || gameEntity is { isUnlockable: true } ? 1f : 0f) * presence * Math.Clamp(1f - ((y - top) * 2f), 0f, 1f);
        Visibility.BlocksPointers = Visibility.Alpha > .5f;
    }

    private void ShowPower(int power)
    {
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
            return;
        }

        AppServices.Audio.PlayEffect("collapsed", 1f, 1f);
        FloatingTextManager.ShowAt(Marker.WorldPosition.Flat(), $"Merge to gain power. {requiredPower} opens this land.", duration: 2f);
    }

    private static int RequiredPower(int land)
    {
        var config = ConfigManager.GetConfigEntity("fog_area_config")!.fogAreaConfig;
        var place = Array.IndexOf(config.index, land);
        return place < 0 ? 0 : config.requiredPower[place];
    }
}
