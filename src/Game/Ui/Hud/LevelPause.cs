using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Stops a running level and asks whether to go home: at its button, at Escape, and when the game was put away. Going home
/// costs what was paid to come.
/// </summary>
public sealed class LevelPause : SceneComponent, IApplicationListener
{
    private bool isPaused;

    public static void AddButton(SceneNode panel)
    {
        var button = Kit.RoundButton(panel, Theme.Blue, "pause", 112f);
        button.Place().At(Corner.TopRight, Corner.Center, -100f, -112f);
        button.Node.Add<EscapeKey>();
        button.Clicked += button.Node.Add(new LevelPause()).Pause;
    }

    /// <summary>What stands already, as behind the page of a lesson, would go on under the question.</summary>
    public void OnPause(bool isPaused)
    {
        if (isPaused && IsLive && Stage.Clock.TimeScale > 0f)
        {
            Pause();
        }
    }

    public void OnQuit()
    {
    }

    protected override void OnEnable()
    {
        UIManager.Instance?.OnPopupOpened += OnPopupOpened;
        UIManager.Instance?.OnPopupClosed += OnPopupClosed;
    }

    protected override void OnDisable()
    {
        UIManager.Instance?.OnPopupOpened -= OnPopupOpened;
        UIManager.Instance?.OnPopupClosed -= OnPopupClosed;
        Resume();
    }

    private void Pause()
    {
        if (isPaused || Contexts.sharedInstance.game.levelSessionEntity is not { isLevelActive: true })
        {
            return;
        }

        isPaused = true;
        Stage.Clock.TimeScale = 0f;
        GenericPopup.Open(new GenericPopupProperties
        {
            title = "Paused",
            description = "Moth can wait. Going home costs the energy.",
            sprite = Pictures.Get("Icons@pause"),
            showCloseButton = true,
            buttons = [new ButtonData("Play on", ButtonColor.Green, GenericPopup.Dismiss), new ButtonData("Go home", ButtonColor.Blue, Leave)],
        });
    }

    /// <summary>The level was decided before time stood still, so there is nothing left to ask.</summary>
    private void OnPopupOpened(string id)
    {
        if (isPaused && id == LevelCompletedPopup.Id)
        {
            GenericPopup.Dismiss();
        }
    }

    /// <summary>Another message may have taken the place of the question meanwhile: time goes on when that goes.</summary>
    private void OnPopupClosed(string id)
    {
        if (id == GenericPopup.Id)
        {
            Resume();
        }
    }

    private void Resume()
    {
        if (isPaused)
        {
            isPaused = false;
            Stage.Clock.TimeScale = 1f;
        }
    }

    private void Leave()
    {
        GenericPopup.Dismiss();
        AnalyticsUtils.SendEndGameEvent("lose");

        // Nothing that still happens on the way out may end it a second time.
        Contexts.sharedInstance.game.levelSessionEntity?.isLevelActive = false;
        Contexts.sharedInstance.game.ChangeStateWithTransition(GameState.Camp, TransitionGameStateSystem.TRANSITION_TIME);
    }
}
