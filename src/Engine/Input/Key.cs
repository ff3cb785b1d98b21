namespace Voidrim.Engine;

/// <summary>The keys that the game knows; text comes by another way.</summary>
public enum Key
{
    Unknown,
    Return,
    KeypadEnter,
    Escape,
    Backspace,
    Delete,
    Tab,
    Space,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    A,
    C,
    V,
    X,
    Z,
    Q,
    W,
    E,
    R,
    T,

    /// <summary>The digits above the letters.</summary>
    D1,
    D2,
    D3,
    D4,
    D5,
}

[Flags]
public enum KeyModifiers
{
    None = 0,
    Shift = 1,

    /// <summary>Control, or the command key on a Mac.</summary>
    Command = 2,
    Alt = 4,
}
