using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Tutorial;
using Quorvel.Tutorial;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Keeps a hint in its place: clear of what it speaks of, away while a popup covers that, and gone when it is not there.
/// </summary>
public sealed class StepHint(string? light, TutorialGesture? gesture, RectNode? paper, ShadeMaskController? shade) : SceneComponent, ILateStepped, ITutorialStep
{
    private const float FadeSpeed = 4f;
    private const float TimeToAppear = .5f;
    private const float Margin = 24f;
    private const float AboveButtons = 330f;
    private const float RoomForMoth = 160f;

    /// <summary>From the middle of a popup to that of the paper.</summary>
    private const float BesidePopup = 900f;

    /// <summary>So far things may slide before the paper gives way.</summary>
    private const float FreePlay = 60f;

    /// <summary>Its upper edge, as a part of the height.</summary>
    private const float HighPaper = .27f;

    private readonly HashSet<string> coveringPopups = [];
    private OpacityGroup group = null!;
    private OpacityGroup? paperGroup;
    private float missingTime;
    private bool isInPopup;

    /// <summary>On which edge it hangs, and how far from it.</summary>
    private Vector2 paperPlace = new(-10_000f);

    /// <summary>What it speaks of may lie in a popup itself.</summary>
    private bool IsCovered => isInPopup ? coveringPopups.Count > 0 : UIManager.Instance!.IsPopupOpen;

    public void Showed(string stepId)
    {
        // Or the paper would first lie on it.
        gesture?.FindTarget();
        isInPopup = (light ?? gesture?.Target) is { } place && TutorialPlace.Find(place)?.Node.GetInParents<IPopup>() is not null;
        UIManager.Instance!.OnPopupOpened += OnPopupOpened;
        UIManager.Instance.OnPopupClosed += OnPopupClosed;
    }

    public void Destroyed()
    {
        if (UIManager.Instance is { } manager)
        {
            manager.OnPopupOpened -= OnPopupOpened;
            manager.OnPopupClosed -= OnPopupClosed;
        }
    }

    public void LateStep()
    {
        var place = light is null ? null : TutorialPlace.Find(light);
        var isMissing = light is not null && place is null;
        if (shade is not null)
        {
            shade.Node.Active = place is not null;
            if (place is not null)
            {
                Uncover(shade, place.Area);
            }
        }

        // What never came, or went without the player, needs no hint.
        var before = missingTime;
        missingTime = isMissing && !IsCovered ? missingTime + Stage.Clock.RealDeltaTime : 0f;
        if (before < TimeToAppear && missingTime >= TimeToAppear)
        {
            StepButton.Press("gone");
            return;
        }

        group.Alpha += (!IsCovered && !isMissing ? FadeSpeed : -FadeSpeed) * Stage.Clock.RealDeltaTime;
        PlacePaper(place);
    }

    protected override void OnWake()
    {
        group = Node.Add(new OpacityGroup { Alpha = 0f, BlocksPointers = false });
        paperGroup = paper?.Add(new OpacityGroup { Alpha = 0f });
    }

    /// <summary>A paper that has to move fades out, and comes back in the new place.</summary>
    private void PlacePaper(TutorialPlace? place)
    {
        if (paper is null || paperGroup is null)
        {
            return;
        }

        var height = Stage.Display.Height;
        var target = place is not null ? (place.Area.Min.Y + place.Area.Max.Y) / 2f
            : gesture is { HasTarget: true } ? (gesture.Points.Start.Y + gesture.Points.End.Y) / 2f : height;
        var top = TopOfPaper();
        var below = height - ((top + paper.Height + Margin) * Stage.Display.Scale);
        var wanted = !IsInLevel && target < MathF.Min(height * .5f, below) ? new Vector2(1f, -top) : new Vector2(0f, BottomOfPaper());
        paperGroup.Alpha += (Vector2.Distance(wanted, paperPlace) < FreePlay ? FadeSpeed : -FadeSpeed) * Stage.Clock.RealDeltaTime;
        if (paperGroup.Alpha <= 0f)
        {
            paperPlace = wanted;
            paper.At(wanted.X > 0f ? Corner.Top : Corner.Bottom, HasRoomBesidePopup ? -BesidePopup : 0f, wanted.Y);
        }
    }

    /// <summary>Then the middle of both edges is free.</summary>
    private bool IsWide => Stage.Display.Aspect > 1f;

    private bool HasRoomBesidePopup => isInPopup && Stage.Display.Width / Stage.Display.Scale > 2f * (BesidePopup + paper!.Width);

    /// <summary>In the upper third, or below the quests where the window is too narrow for both.</summary>
    private float TopOfPaper()
    {
        if (IsWide)
        {
            return RoomForMoth;
        }

        var (display, top) = (Stage.Display, HighPaper * Stage.Display.Height);
        return TutorialPlace.Find("quest_list") is { Area: var quests } && quests.Max.X > (display.Width - (paper!.Width * display.Scale)) / 2f
            ? MathF.Max(top, display.Height - quests.Min.Y + (RoomForMoth * display.Scale)) / display.Scale
            : top / display.Scale;
    }

    /// <summary>Above the buttons, and above the card of what the player has tapped, unless a popup covers that.</summary>
    private float BottomOfPaper() =>
        !isInPopup && TutorialPlace.Find("object_card") is { } card ? (card.Area.Max.Y / Stage.Display.Scale) + Margin : IsWide || IsInLevel ? Margin : AboveButtons;

    /// <summary>Moth sets out at the lower edge, and all that matters lies ahead.</summary>
    private static bool IsInLevel => Contexts.sharedInstance.game.isLevelGrid;

    private static void Uncover(ShadeMaskController shade, Box area)
    {
        var display = shade.Stage.Display;
        var hole = (RectNode)shade.Node;
        hole.Size = (area.Max - area.Min) / display.Scale;
        hole.AnchoredPosition = (area.Min + area.Max - display.Size) / (2f * display.Scale);
    }

    private void OnPopupOpened(string id) => coveringPopups.Add(id);

    private void OnPopupClosed(string id) => coveringPopups.Remove(id);
}
