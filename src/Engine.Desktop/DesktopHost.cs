using System.Runtime.InteropServices;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Runs a game in a window until the player closes it.</summary>
public static class DesktopHost
{
    /// <summary>How long ending and saving may take once the player or the system wants the game to go.</summary>
    internal static readonly TimeSpan LongestGoodbye = TimeSpan.FromSeconds(15);

    /// <exception cref="StartException">There is no display.</exception>
    public static void Run(IGame game)
    {
        using var only = OnlyWindow.Open(PlayerFolder.Current);
        if (only is null)
        {
            return;
        }

        NativeMemory.GiveBackFreedPictures();
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_APP_NAME, game.Title);
        if (OperatingSystem.IsLinux())
        {
            // Wayland takes pictures only by way of OpenGL. Where a processor imitates that, it has six times the work.
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland,kmsdrm"u8);
        }

        LostDisplay.SurviveErrors();
        var stage = Stage.Current;
        using var window = new GameWindow(game.Title);
        using var sound = new SoundDevice();

        // A game that hangs must not stay when it is asked to go, nor leave a program without a window behind.
        using var watchdog = new Timer(static _ => Environment.Exit(1));
        Device.Current = new DesktopDevice(window, watchdog);
        EngineLog.Info($"Drawing with {window.Graphics.Name}");
        window.UpdateSize(stage.Display);

        var isAskedToEnd = false;
        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            watchdog.Change(LongestGoodbye, Timeout.InfiniteTimeSpan);
            Volatile.Write(ref isAskedToEnd, true);
        }

        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var quit = PosixSignalRegistration.Create(PosixSignal.SIGQUIT, End);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        LostDisplay.Expect(stage.Quit);

        // An evening sky in place of a black window, and pictures that are made ready, while the game starts.
        using var pictures = new AtlasKeeper();
        var loop = new FrameLoop(window, sound, pictures, stage);
        loop.Draw();
        try
        {
            game.Start(new GameHost { Stage = stage, Sound = sound.Player });
            var events = new WindowEvents(window, stage);
            using var held = new HeldWindow(window, stage, loop);
            while (!events.WantsQuit && !Volatile.Read(ref isAskedToEnd))
            {
                loop.Run(events);
                if (only.TakeWish())
                {
                    window.ComeToFront();
                }
            }
        }
        finally
        {
            watchdog.Change(LongestGoodbye, Timeout.InfiniteTimeSpan);
            stage.Quit();
        }
    }
}
