/*
 * Drains SDL's event queue once per call and turns each event into calls on the window or the
 * stage. The public Take collects the events, the private one sorts them by type, and TakeTouch
 * handles fingers. Mouse and finger positions both go through the stage's Display before the
 * pointers hear of them, so the two arrive in the same units. Nothing is returned: a wish to quit
 * is only kept in WantsQuit, for the caller to read after Take.
 */
using System.Numerics;
using Quorvel.Engine.Scene;
using SDL;
using static SDL.SDL3;

namespace Quorvel.Engine.Desktop;

/// <summary>Passes on what the system reports about the window, its pointers and its keys.</summary>
internal sealed unsafe class WindowEvents(GameWindow window, Stage stage)
{
    /// <summary>
    /// The mouse shares the stage's pointers with the fingers, which bring their own ids, so it
    /// needs one too.
    /// </summary>
    private const long Mouse = -1;

    /// <summary>The player or the system wants the program to end.</summary>
    public bool WantsQuit { get; private set; }

    /// <summary>Takes everything that waits. With a time in milliseconds it sleeps until something comes.</summary>
    public void Take(int longestWait = 0)
    {
        SDL_Event next;
        // A successful wait has already taken the event out of the queue, so it must be handled
        // here or be lost. The loop below then takes the rest without sleeping.
        if (longestWait > 0 && SDL_WaitEventTimeout(&next, longestWait))
        {
            Take(next);
        }

        while (SDL_PollEvent(&next))
        {
            Take(next);
        }
    }

    private void Take(in SDL_Event next)
    {
        // The range relies on the order of SDL's event numbers. It doesn't replace the switch: a
        // changed pixel size is noted here and also updates the size below.
        if (next.Type is >= SDL_EventType.SDL_EVENT_WINDOW_MOVED and <= SDL_EventType.SDL_EVENT_WINDOW_RESTORED
            or SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN)
        {
            window.NotePlace();
        }

        switch (next.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
            case SDL_EventType.SDL_EVENT_TERMINATING:
                // Never set back to false; events behind it in the queue are still handled.
                WantsQuit = true;
                break;
            case SDL_EventType.SDL_EVENT_NOTIFICATION_ACTION_INVOKED:
                window.ComeToFront();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                window.UpdateSize(stage.Display);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                stage.LoseFocus();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when next.button.Button == SDLButton.SDL_BUTTON_LEFT:
                stage.Pointers.Press(Mouse, FromWindow(next.button.x, next.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when next.button.Button == SDLButton.SDL_BUTTON_LEFT:
                stage.Pointers.Lift(Mouse, FromWindow(next.button.x, next.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                var place = FromWindow(next.motion.x, next.motion.y);
                stage.Pointers.Move(Mouse, place);
                // Dragging with the right or middle button pulls by the way since the last event.
                // Both ends are converted before subtracting: with x 110 and xrel 10, that is the
                // place of 110 minus the place of 100.
                if ((next.motion.state & (SDL_MouseButtonFlags.SDL_BUTTON_RMASK | SDL_MouseButtonFlags.SDL_BUTTON_MMASK)) != 0)
                {
                    stage.Pointers.Pull(place - FromWindow(next.motion.x - next.motion.xrel, next.motion.y - next.motion.yrel));
                }

                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                stage.Pointers.Scroll(FromWindow(next.wheel.mouse_x, next.wheel.mouse_y), next.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                TakeTouch(next.tfinger);
                break;
            // Must stand before the general key case, which would otherwise get F11 first. Repeats
            // are skipped, or a held key would keep switching back and forth.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when next.key.key == SDL_Keycode.SDLK_F11:
                if (!next.key.repeat)
                {
                    window.IsFullScreen = !window.IsFullScreen;
                }

                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when KeyEvents.Read(next.key) is { } press:
                stage.Keyboard.Press(press);
                stage.Keyboard.Hold(press.Key, isDown: true);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when KeyEvents.Read(next.key) is { } release:
                stage.Keyboard.Hold(release.Key, isDown: false);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when next.text.GetText() is { Length: > 0 } text:
                stage.Keyboard.Type(text);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                var composed = next.edit.GetText() ?? "";
                // A negative start puts the position behind the text: "abc" with -1 gives 3.
                stage.Keyboard.Compose(composed, next.edit.start < 0 ? composed.Length : next.edit.start);
                break;
        }
    }

    private void TakeTouch(in SDL_TouchFingerEvent touch)
    {
        // Lets only touch screens through; fingers on a touchpad have no place in the window.
        if (SDL_GetTouchDeviceType(touch.touchID) != SDL_TouchDeviceType.SDL_TOUCH_DEVICE_DIRECT)
        {
            return;
        }

        // Touches are told as fractions of the window.
        var display = stage.Display;
        var id = (long)(ulong)touch.fingerID;
        // A fraction of 0.25 on a width of 1600 gives 400. The density isn't applied here, unlike
        // for the mouse.
        var position = display.FromWindow(touch.x * display.Width, touch.y * display.Height);
        switch (touch.type)
        {
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                stage.Pointers.Press(id, position);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                stage.Pointers.Move(id, position);
                break;
            // Up or cancelled: a cancelled finger must be lifted too, or it would stay pressed.
            default:
                stage.Pointers.Lift(id, position);
                break;
        }
    }

    private Vector2 FromWindow(float x, float y)
    {
        // SDL tells the mouse's place in window units; at a density of 2, (100, 50) becomes (200,
        // 100) before the display converts it.
        var density = window.Density;
        return stage.Display.FromWindow(x * density, y * density);
    }
}
