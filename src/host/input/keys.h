#pragma once
#include <string>

namespace velmorine::host {

// Keys, identified by their position on the keyboard. Their names are those of a US keyboard.
// clang-format off
enum class Key {
    None = 0,
    A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    One, Two, Three, Four, Five, Six, Seven, Eight, Nine, Zero,
    Return, Escape, Backspace, Tab, Space, Minus, Equals, LeftBracket, RightBracket, Backslash,
    Semicolon = 51, Quote, Backquote, Comma, Period, Slash, CapsLock,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Insert = 73, Home, PageUp, Delete, End, PageDown, Right, Left, Down, Up,
    LeftControl = 224, LeftShift, LeftAlt, LeftSystem, RightControl, RightShift, RightAlt,
    Button0 = 240, Button1, Button2, Button3,  // buttons A, B, X and Y of a game controller
    Count = 256
};
// clang-format on

// Returns the key's name in the player's keyboard layout, or on a US keyboard if the key types a character beyond
// Latin-1, such as a Greek letter.
std::string KeyName(Key key);
// If a letter from a to z was typed, returns its key: Key::Q types "a" on a French keyboard, so this returns Key::A.
// `typedCharacter` is SDL's key code.
Key ToLetterKey(Key key, int typedCharacter);

}
