/*
 * Shows two marks over an object: a bar while it is being harvested, and an icon while a minion is
 * assigned to it or it is highlighted. OnShow puts both in place at once from the entity's
 * components, and afterwards the listener callbacks open and close them with scale tweens. Each
 * Show or Hide method returns early when there is nothing to do, and otherwise finishes the
 * running tween of its mark before it starts a new one. OnHide drops the tweens and the listeners,
 * so that the interface can serve another object.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>Shows over an object that a minion comes, or would come, to harvest it, and how far the work is.</summary>
public sealed class HarvestingContextUI : ObjectContextUI, IHarvestingListener, IHarvestingRemovedListener, IAssignedHarvesterListener,
    IAssignedHarvesterRemovedListener, IHarvestHighlightListener, IHarvestHighlightRemovedListener
{
    public const string Path = "Prefabs/ContextUI/HarvestingUI";

    /// <summary>
    /// True from the start of the icon's closing tween until its callback. The icon is still active
    /// during that time, so Active alone can't tell a shown icon from a leaving one.
    /// </summary>
    private bool isHiding;

    /// <summary>Over the head of the minion who works there, also where what he picks is low.</summary>
    protected override float LowestTop => 1.45f;

    public required SceneNode barContainer { get; init; }

    public required Bar bar { get; init; }

    public required SceneNode icon { get; init; }

    public float barAnimationShowDuration { get; init; } = .2f;

    public float barAnimationHideDuration { get; init; } = .15f;

    public float iconAnimationShowDuration { get; init; } = .25f;

    public float iconAnimationHideDuration { get; init; } = .15f;

    public Easing.Functions barAnimationShowEase { get; init; } = Easing.Functions.BackEaseOut;

    public Easing.Functions barAnimationHideEase { get; init; } = Easing.Functions.QuadraticEaseIn;

    public Easing.Functions iconAnimationShowEase { get; init; } = Easing.Functions.BackEaseOut;

    public Easing.Functions iconAnimationHideEase { get; init; } = Easing.Functions.QuadraticEaseIn;

    public static RectNode Create()
    {
        var root = new RectNode("HarvestingUI") { SizeDelta = Vector2.Zero };
        var content = root.AddRect("Content", 200f, 84f).At(Corner.Center, Corner.Bottom);
        var container = content.AddRect("Bar", 200f, 84f);
        var bar = Kit.Bar(container, Theme.GreenFill, 160f, 34f);
        bar.Place().At(Corner.Right);
        Kit.Icon(container, "crew", 76f).Place().At(Corner.Left);
        var icon = Kit.Icon(content, "crew", 84f).Place().At(Corner.Bottom);
        root.Add(new HarvestingContextUI { Content = content, barContainer = container, bar = bar, icon = icon });
        return root;
    }

    public void OnHarvesting(GameEntity entity, float timer, float duration)
    {
        // While the bar is in view and the icon is gone or leaving, both helpers return at once,
        // and a repeated call only moves the bar: timer 3 of duration 12 gives 0.25.
        ShowBar();
        bar.Value = timer / duration;
        HideIcon();
    }

    public void OnHarvestingRemoved(GameEntity entity) => HideBar();

    public void OnAssignedHarvester(GameEntity entity, GameEntity harvester, bool isAuto)
    {
        // Work under way has the bar, which carries the same crew picture, so the icon would only
        // stand over it.
        if (!entity.hasHarvesting)
        {
            ShowIcon();
        }
    }

    public void OnAssignedHarvesterRemoved(GameEntity entity) => HideIcon();

    public void OnHarvestHighlight(GameEntity entity) => ShowIcon();

    public void OnHarvestHighlightRemoved(GameEntity entity) => HideIcon();

    protected override void OnShow()
    {
        base.OnShow();
        gameEntity.AddListeners(this);

        barContainer.Active = gameEntity.hasHarvesting;
        // A hidden bar is left at width 0, so that ShowBar has something to grow from; the icon
        // folds in height instead.
        barContainer.Scale = new Vector2(gameEntity.hasHarvesting ? 1 : 0, 1);
        // The component is read only where it exists; without it the bar starts empty.
        bar.Value = gameEntity.hasHarvesting ? gameEntity.harvesting.timer / gameEntity.harvesting.duration : 0;
        icon.Active = gameEntity is { hasAssignedHarvester: true, hasHarvesting: false };
        icon.Scale = new Vector2(1, icon.Active ? 1 : 0);
    }

    /// <summary>What was on its way out must not end over the next object.</summary>
    protected override void OnHide()
    {
        // These calls do not ask for completion, so isHiding is reset by hand and not left to the
        // callback of the closing tween.
        Stage.Tweens.CancelAll(barContainer);
        Stage.Tweens.CancelAll(icon);
        isHiding = false;
        gameEntity.RemoveListeners(this);
    }

    private void ShowBar()
    {
        if (barContainer.ActiveInHierarchy)
        {
            return;
        }

        Stage.Tweens.CancelAll(barContainer, complete: true);
        Stage.Tweens.Scale(barContainer, Vector2.One, barAnimationShowDuration).Ease(barAnimationShowEase);
        // Has to come after the cancel above: completing a closing tween can run its callback,
        // which switches the container off.
        barContainer.Active = true;
    }

    private void HideBar()
    {
        if (!barContainer.Active)
        {
            return;
        }

        Stage.Tweens.CancelAll(barContainer, complete: true);
        // The container is switched off only when the tween is over, or the closing would not be
        // seen.
        Stage.Tweens.Scale(barContainer, new Vector2(0, 1), barAnimationHideDuration).Ease(barAnimationHideEase)
            .OnComplete(() => barContainer.Active = false);
    }

    private void ShowIcon()
    {
        // An icon that is on its way out must turn round, although it is still active.
        if (icon.Active && !isHiding)
        {
            return;
        }

        Stage.Tweens.CancelAll(icon, complete: true);
        isHiding = false;
        Stage.Tweens.Scale(icon, Vector2.One, iconAnimationShowDuration).Ease(iconAnimationShowEase);
        // Comes last for the same reason as in ShowBar, as the closing callback switches the icon
        // off.
        icon.Active = true;
    }

    private void HideIcon()
    {
        // OnHarvesting calls this again and again; without the second check each call would start
        // the closing anew.
        if (!icon.Active || isHiding)
        {
            return;
        }

        Stage.Tweens.CancelAll(icon, complete: true);
        isHiding = true;
        Stage.Tweens.Scale(icon, new Vector2(1, 0), iconAnimationHideDuration).Ease(iconAnimationHideEase).OnComplete(() =>
        {
            icon.Active = false;
            isHiding = false;
        });
    }
}
