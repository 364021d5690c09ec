using System.Globalization;
using System.Numerics;
using Quorvel.Ecs;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// What a land under fog asks for, and the button that opens it once the player has enough power. The next land's has a
/// fixed place below the daily wins; others hang over their land as soon as they can be opened.
/// </summary>
public sealed class LockedLandViewController : BaseViewController, IUnlockableListener, IStepped
{
    private const string ReadyToUnlock = "ReadyToUnlock";

    /// <summary>From the marker's middle to beyond its end, in units of the interface like all that follows.</summary>
    private const float HalfWidth = 204f;
    private const float HalfHeight = 76f;

    private const float Top = 446f;

    private const float FadeSpeed = 6f;
    private const float FillSpeed = 4f;

    /// <summary>0 while the game shows the player something, as the rest of the interface is away then too.</summary>
    private float presence = 1f;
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

    protected override void OnWake() => UnlockButton.Clicked += OnUnlockButtonClicked;

    /// <summary>All of the view moves, as what lies far from its place is not drawn.</summary>
    private void PlaceMarker(Camera camera, Vector2 land, bool isNext)
    {
        var unit = Stage.Display.Scale / camera.PixelsPerUnit;
        var isShown = !Contexts.sharedInstance.input.isInputDisabled && (isNext || gameEntity!.isUnlockable);
        var change = FadeSpeed * Stage.Clock.DeltaTime;
        presence = Math.Clamp(presence + (isShown ? change : -change), 0f, 1f);

        var corner = camera.Position + camera.HalfExtent;
        var place = isNext ? corner - (new Vector2(Theme.Space.ScreenEdge + HalfWidth, Top) * unit) : land;
        Node.Position = new Vector3(place, Node.Position.Z);
        Marker.Scale = new Vector2(unit);
        Visibility.Alpha = presence;
        Visibility.BlocksPointers = presence > .5f;
        if (isNext)
        {
            var size = new Vector2(HalfWidth, HalfHeight) * unit;
            Covered = presence > 0f ? new Box(place - size, place + size) : default;
        }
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
}
