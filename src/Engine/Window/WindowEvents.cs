/*
 * Turns SDL events into calls on the stage's Input and Desktop, and tells the system in return
 * which cursor and text input the stage wants. Handle takes one event at a time. FollowCursor and
 * FollowWriter compare the stage's wishes with what the system was last told, and call SDL when
 * they differ, so they can be called often. Positions go through PointOf, which turns them into
 * canvas coordinates.
 */
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>Hands what the player does in a window to a stage.</summary>
internal sealed unsafe class WindowEvents(Stage stage)
{
    /// <summary>
    /// The mouse shares its numbering with the fingers, which FingerOf starts at 1.
    /// </summary>
    private const int Mouse = 0;

    /// <summary>
    /// This and the next three fields hold what the system was last told, not what the stage wants
    /// now.
    /// </summary>
    private ITextTarget? writer;
    private SDL_Rect caret;
    private Cursor cursor;
    private SDL_Cursor* shape;

    private Input Input => stage.Input;

    public void Handle(SDL_Window* window, in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.PointerMoved(Mouse, PointOf(window, e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button is SDLButton.SDL_BUTTON_LEFT:
                Input.PointerDown(Mouse, PointOf(window, e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button is SDLButton.SDL_BUTTON_LEFT:
                Input.PointerUp(Mouse, PointOf(window, e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.WheelTurned(PointOf(window, e.wheel.mouse_x, e.wheel.mouse_y), e.wheel.y);
                break;
            // Moves the pointer to twice the stage's size, well outside it, so that nothing stays
            // under it. While a pointer is down this is skipped, or a drag across the window's
            // edge would jump away.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when Input.Pointers.Count == 0:
                Input.PointerMoved(Mouse, stage.Size * 2);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Input.PointerDown(FingerOf(e.tfinger), PointOf(window, e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Input.PointerMoved(FingerOf(e.tfinger), PointOf(window, e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                Input.PointerUp(FingerOf(e.tfinger), PointOf(window, e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Input.PointerLost(FingerOf(e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                // Set before the key is passed on, so that whoever handles the key sees the
                // modifiers that belong to it.
                Input.Modifiers = Keys.Of(e.key.mod);
                Input.KeyDown(Keys.Of(e.key.key));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Input.Modifiers = Keys.Of(e.key.mod);
                Input.KeyUp(Keys.Of(e.key.key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.TextTyped(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                var text = e.edit.GetText() ?? "";
                Input.TextEdited(text, IndexOf(text, e.edit.start));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                stage.Desktop.SetFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                stage.Desktop.SetFocus(false);
                break;
        }
    }

    /// <summary>Gives the pointer the shape that fits what lies under it.</summary>
    public void FollowCursor()
    {
        // As long as the stage wants the zero value of Cursor from the start, no cursor is made
        // and shape stays null.
        if (cursor == Input.Cursor)
        {
            return;
        }

        var before = shape;
        cursor = Input.Cursor;
        shape = SDL_CreateSystemCursor(cursor switch
        {
            Cursor.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
            Cursor.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
            _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
        });
        SDL_SetCursor(shape);
        // The old cursor goes after the new one is set, so the one in use is not destroyed.
        if (before is not null)
        {
            SDL_DestroyCursor(before);
        }
    }

    /// <summary>Turns the input method on while somebody writes, and shows it where.</summary>
    public void FollowWriter(SDL_Window* window)
    {
        if (writer != Input.Focus)
        {
            // Stopped in between, so that no unfinished word moves on to the next field.
            SDL_StopTextInput(window);
            writer = Input.Focus;
            // Forgets the last area, so that a caret of any height in the new field is reported
            // even at the same place.
            caret = default;
            if (writer is not null)
            {
                SDL_StartTextInput(window);
            }
        }

        if (writer is null)
        {
            return;
        }

        var (foot, height) = writer.Caret;
        // SDL expects window coordinates here, not pixels: at a density of 2, pixel 300 becomes
        // 150.
        var pixels = stage.ToPixels(foot + new Vector2(0, height)) / SDL_GetWindowPixelDensity(window);
        var now = new SDL_Rect
        {
            x = (int)pixels.X, y = (int)pixels.Y, w = 1, h = (int)(height * stage.Scale / SDL_GetWindowPixelDensity(window)),
        };
        // The width is left out because it is 1 each time.
        if (now.x != caret.x || now.y != caret.y || now.h != caret.h)
        {
            caret = now;
            SDL_SetTextInputArea(window, &now, 0);
        }
    }

    /// <summary>
    /// The remainder lies between 0 and int.MaxValue - 1, so adding 1 can't overflow and can't give
    /// 0, the mouse's number. Finger 5 becomes pointer 6.
    /// </summary>
    private static int FingerOf(in SDL_TouchFingerEvent finger) => (int)((ulong)finger.fingerID % int.MaxValue) + 1;

    /// <summary>The system counts characters, the game counts as its strings do.</summary>
    private static int IndexOf(string text, int characters)
    {
        // A negative position counts as the end of the text.
        if (characters < 0)
        {
            return text.Length;
        }

        var index = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            // For an "a", an emoji of two UTF-16 units and a "b", position 2 passes the first two
            // and gives index 3. A position beyond the text ends at its length.
            if (characters-- <= 0)
            {
                break;
            }

            index += rune.Utf16SequenceLength;
        }

        return index;
    }

    /// <summary>
    /// Mouse positions come in window coordinates, so the density turns them into pixels first.
    /// </summary>
    private Vector2 PointOf(SDL_Window* window, float x, float y) => stage.ToCanvas(new Vector2(x, y) * SDL_GetWindowPixelDensity(window));

    private Vector2 PointOf(SDL_Window* window, in SDL_TouchFingerEvent finger)
    {
        // Finger positions are fractions of the window: 0.5 across 1920 pixels is pixel 960.
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        return stage.ToCanvas(new Vector2(finger.x * width, finger.y * height));
    }
}
