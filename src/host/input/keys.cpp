#include "host/input/keys.h"

#include <SDL2/SDL.h>

namespace velmorine::host {

// Highest key code of a Latin-1 character. Keys with higher codes, such as Greek or Russian letters, are treated as on
// a US keyboard.
static constexpr int kLastLatin1Keycode = 0xFF;

std::string KeyName(Key key) {
    const SDL_Keycode keycode = SDL_GetKeyFromScancode(SDL_Scancode(key));
    return keycode <= kLastLatin1Keycode ? SDL_GetKeyName(keycode) : SDL_GetScancodeName(SDL_Scancode(key));
}

Key ToLetterKey(Key key, int typedCharacter) {
    if (typedCharacter >= 'a' && typedCharacter <= 'z') return Key(int(Key::A) + typedCharacter - 'a');
    const bool isOtherCharacter =
        typedCharacter > 0 && typedCharacter <= kLastLatin1Keycode && key >= Key::A && key <= Key::Z;
    return isOtherCharacter ? Key::None : key;
}

}
