using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>One round of the program: events, steps of the game, a picture, rest.</summary>
internal sealed class FrameLoop(GameWindow window, SoundDevice sound, AtlasKeeper pictures, Stage stage)
{
    private const int MinimizedWait = 1000;

    /// <summary>After such a gap the machine has slept, which the game hears as a pause.</summary>
    private static readonly TimeSpan Sleep = TimeSpan.FromSeconds(20);

    private readonly FrameRenderer renderer = new();
    private readonly FramePace pace = new();
    private DateTime lastRound = DateTime.UtcNow;
    private double realTime;

    public void Run(WindowEvents events)
    {
        if (window.IsMinimized)
        {
            SetPaused(true);
            window.KeepAwake(false);
            if (UnseenWindow.NeedsPicture)
            {
                Draw();
            }

            events.Take(MinimizedWait);
            CountTime();
            while (Device.Current.Reminders.TakeDue(DateTime.UtcNow) is { } reminder)
            {
                window.Reminder.Show(reminder);
            }

            return;
        }

        events.Take();
        if (CountTime() > Sleep)
        {
            SetPaused(true);
        }

        if (stage.IsPaused)
        {
            window.Reminder.Clear();
            SetPaused(false);
            pace.Restart();
        }

        sound.LookForServer();

        // The screen saver hangs on the same connection as the notifications: a frame would wait until these are answered.
        window.KeepAwake(!window.Reminder.IsClearing);
        if (!GoOn())
        {
            SDL_DelayNS(pace.Wait);
        }
    }

    /// <summary>The steps that are due, and their picture; false when none is.</summary>
    public bool GoOn()
    {
        var steps = pace.TakeSteps();
        if (steps == 0)
        {
            return false;
        }

        for (var i = 0; i < steps; i++)
        {
            if (i > 0)
            {
                stage.EndFrame();
            }

            stage.Step(FramePace.Step);
        }

        window.TakeText(stage.Display, stage.Keyboard.TextArea);
        Draw();
        stage.EndFrame();
        return true;
    }

    public void Draw()
    {
        if (pictures.Update(stage.Display, stage.Camera))
        {
            NativeMemory.GiveBackSoon();
        }

        renderer.Draw(window.Begin(stage.Display), stage);
        window.Show();
    }

    /// <summary>The time since the last round. Only the calendar goes on while the machine sleeps; it may also be turned back.</summary>
    private TimeSpan CountTime()
    {
        var now = DateTime.UtcNow;
        var passed = now - lastRound;
        lastRound = now;
        realTime += Math.Max(0d, passed.TotalSeconds);
        stage.Clock.CatchUp(realTime);
        return passed;
    }

    private void SetPaused(bool isPaused)
    {
        if (stage.IsPaused != isPaused)
        {
            stage.SetPaused(isPaused);
            sound.SetPaused(isPaused);
        }
    }
}
