using SDL;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>
/// Calls the player back to a minimised window: by the system's notifications, and by the window's own place in the task
/// bar, which every system has.
/// </summary>
internal sealed unsafe class WindowReminder(SDL_Window* window, string title)
{
    /// <summary>Beside the frames: a system that is busy may answer late.</summary>
    private readonly List<Task<uint>> shown = [];

    private Task clearing = Task.CompletedTask;

    /// <summary>The system has not yet taken back all that the player need not see any more.</summary>
    public bool IsClearing => !clearing.IsCompleted;

    public void Show(Reminder reminder)
    {
        SDL_SetWindowTitle(window, $"{reminder.Title} - {title}");
        SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
        shown.Add(Task.Run(() => SystemNotification.Show(reminder.Title, reminder.Text)));
    }

    /// <summary>The player is back.</summary>
    public void Clear()
    {
        if (shown.Count > 0)
        {
            SDL_SetWindowTitle(window, title);
            SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_CANCEL);
            foreach (var showing in shown)
            {
                clearing = Task.WhenAll(clearing, showing.ContinueWith(static done => SystemNotification.Remove(done.Result), TaskScheduler.Default));
            }

            shown.Clear();
        }
    }
}
