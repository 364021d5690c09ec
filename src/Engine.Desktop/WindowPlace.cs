using System.Diagnostics;
using Quorvel.Engine.Storage;
using SDL;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Opens the window as it was closed the last time, as far as the screens of today allow.</summary>
internal sealed unsafe class WindowPlace
{
    private const string FileName = "window.json";
    private const SDL_WindowFlags Filling = SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED;

    /// <summary>Of the window's upper edge so much must be on a screen, or nobody could take hold of it.</summary>
    private const int Grip = 120;

    /// <summary>The system may tell the new size of a window first, and only then that it fills the screen.</summary>
    private static readonly TimeSpan Settling = TimeSpan.FromSeconds(1);

    private readonly SettingsFile settings = new(Path.Combine(PlayerFolder.Current, FileName));
    private SDL_Rect settled;
    private SDL_Rect latest;
    private long lastChange;

    public SDL_Rect First
    {
        get
        {
            var kept = Load();
            if (kept.w <= 0 || kept.h <= 0)
            {
                return FirstOfAll();
            }

            // From a screen that is gone it comes to the main one.
            return FindRoom(kept) is { } room
                ? kept with { w = Math.Min(kept.w, room.w), h = Math.Min(kept.h, room.h) }
                : PutInMiddle(MainRoom, kept.w, kept.h);
        }
    }

    /// <summary>Call it when the window is shown.</summary>
    /// <param name="window">The window.</param>
    /// <param name="first">Where it was put. It cannot say so itself yet: some systems move it about first.</param>
    public void Restore(SDL_Window* window, SDL_Rect first)
    {
        settled = latest = first;
        var (isMaximized, isFull) = (settings.GetInt("maximized") == 1, settings.GetInt("fullScreen") == 1);
        if (isMaximized || isFull)
        {
            SDL_SyncWindow(window);
        }

        if (isMaximized)
        {
            SDL_MaximizeWindow(window);
        }

        if (isFull)
        {
            SDL_SetWindowFullscreen(window, true);
        }
    }

    /// <summary>Call it whenever the window has another place, size or state.</summary>
    public void Note(SDL_Window* window)
    {
        var isSettled = Stopwatch.GetElapsedTime(lastChange) > Settling;
        if ((SDL_GetWindowFlags(window) & Filling) != 0)
        {
            latest = isSettled ? latest : settled;
            return;
        }

        settled = isSettled ? latest : settled;
        latest = Read(window);
        lastChange = Stopwatch.GetTimestamp();
    }

    public void Save(SDL_Window* window)
    {
        var flags = SDL_GetWindowFlags(window);
        settings.SetInt("x", latest.x);
        settings.SetInt("y", latest.y);
        settings.SetInt("width", latest.w);
        settings.SetInt("height", latest.h);
        settings.SetInt("maximized", (flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0 ? 1 : 0);
        settings.SetInt("fullScreen", (flags & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0 ? 1 : 0);
        try
        {
            settings.Save();
        }
        catch (IOException exception)
        {
            EngineLog.Warning($"The place of the window is not kept: {exception.Message}");
        }
    }

    /// <summary>Deletes what is kept. Nothing is kept again.</summary>
    public void Erase() => settings.Erase();

    private static SDL_Rect Read(SDL_Window* window)
    {
        SDL_Rect place;
        SDL_GetWindowPosition(window, &place.x, &place.y);
        SDL_GetWindowSize(window, &place.w, &place.h);
        return place;
    }

    /// <summary>The free part of the screen on which the upper edge lies; none if that screen is gone.</summary>
    private static SDL_Rect? FindRoom(SDL_Rect place)
    {
        using var displays = SDL_GetDisplays();
        for (var i = 0; displays is not null && i < displays.Count; i++)
        {
            SDL_Rect room;
            if (SDL_GetDisplayUsableBounds(displays[i], &room)
                && Math.Min(place.x + place.w, room.x + room.w) - Math.Max(place.x, room.x) >= Grip
                && place.y >= room.y && place.y < room.y + room.h - Grip)
            {
                return room;
            }
        }

        return null;
    }

    private static SDL_Rect MainRoom
    {
        get
        {
            SDL_Rect room;
            return SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room) && room.h > 0 ? room : new SDL_Rect { w = 1920, h = 1080 };
        }
    }

    /// <summary>Wide on a wide screen, upright on others, with room left for a frame and a task bar.</summary>
    private static SDL_Rect FirstOfAll()
    {
        var room = MainRoom;
        var (aspect, share) = room.w > 1.2f * room.h ? (16f / 9f, .8f) : (9f / 19.5f, .9f);
        var height = MathF.Min(share * room.h, share * room.w / aspect);
        return PutInMiddle(room, (int)MathF.Round(height * aspect), (int)MathF.Round(height));
    }

    private static SDL_Rect PutInMiddle(SDL_Rect room, int width, int height)
    {
        (width, height) = (Math.Min(width, room.w), Math.Min(height, room.h));
        return new SDL_Rect { x = room.x + ((room.w - width) / 2), y = room.y + ((room.h - height) / 2), w = width, h = height };
    }

    private SDL_Rect Load() => new() { x = settings.GetInt("x"), y = settings.GetInt("y"), w = settings.GetInt("width"), h = settings.GetInt("height") };
}
