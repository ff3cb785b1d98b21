/*
 * Translates SDL key codes and modifier flags into the engine's Key and KeyModifiers, so that
 * input code needs no SDL types. Single keys come from a table, function keys from arithmetic, and
 * modifiers from testing bits. Nothing here changes after start, and WindowEvents calls both
 * overloads for each key event.
 */
using SDL;

namespace Voidrim.Engine;

/// <summary>The window's keys in the game's terms.</summary>
internal static class Keys
{
    private static readonly Dictionary<SDL_Keycode, Key> Known = new()
    {
        [SDL_Keycode.SDLK_RETURN] = Key.Return,
        [SDL_Keycode.SDLK_KP_ENTER] = Key.KeypadEnter,
        [SDL_Keycode.SDLK_ESCAPE] = Key.Escape,
        [SDL_Keycode.SDLK_AC_BACK] = Key.Escape,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace,
        [SDL_Keycode.SDLK_DELETE] = Key.Delete,
        [SDL_Keycode.SDLK_TAB] = Key.Tab,
        [SDL_Keycode.SDLK_SPACE] = Key.Space,
        [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right,
        [SDL_Keycode.SDLK_UP] = Key.Up,
        [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp,
        [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
        [SDL_Keycode.SDLK_A] = Key.A,
        [SDL_Keycode.SDLK_C] = Key.C,
        [SDL_Keycode.SDLK_V] = Key.V,
        [SDL_Keycode.SDLK_X] = Key.X,
        [SDL_Keycode.SDLK_Z] = Key.Z,
        [SDL_Keycode.SDLK_Q] = Key.Q,
        [SDL_Keycode.SDLK_W] = Key.W,
        [SDL_Keycode.SDLK_E] = Key.E,
        [SDL_Keycode.SDLK_R] = Key.R,
        [SDL_Keycode.SDLK_T] = Key.T,
        [SDL_Keycode.SDLK_1] = Key.D1,
        [SDL_Keycode.SDLK_2] = Key.D2,
        [SDL_Keycode.SDLK_3] = Key.D3,
        [SDL_Keycode.SDLK_4] = Key.D4,
        [SDL_Keycode.SDLK_5] = Key.D5,
    };

    /// <summary>
    /// F1 to F12 follow one another in SDL, and Key must keep them in the same unbroken order:
    /// SDLK_F3 is two past SDLK_F1 and becomes Key.F1 + 2. A key that is in neither the range nor
    /// the table yields the zero value of Key.
    /// </summary>
    public static Key Of(SDL_Keycode key) =>
        key is >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12
            ? Key.F1 + (int)(key - SDL_Keycode.SDLK_F1)
            : Known.GetValueOrDefault(key);

    public static KeyModifiers Of(SDL_Keymod held)
    {
        // Shortcuts hang on the Command key on a Mac, which SDL calls GUI, and on Ctrl elsewhere.
        var command = OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;
        // Each SDL mask covers the left and the right key, so one shared bit is enough.
        return ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
            | ((held & command) != 0 ? KeyModifiers.Command : 0)
            | ((held & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0);
    }
}
