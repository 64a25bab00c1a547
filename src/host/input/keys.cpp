#include "host/input/keys.h"

#include <SDL2/SDL.h>

namespace velmorine::host {

// Higher key codes are letters of other alphabets, such as Greek or Russian, for which the game uses the Latin letter
// at the same position.
static constexpr int kLastLatin = 0xFF;

std::string KeyName(Key key) {
    const SDL_Keycode keycode = SDL_GetKeyFromScancode(SDL_Scancode(key));
    return keycode <= kLastLatin ? SDL_GetKeyName(keycode) : SDL_GetScancodeName(SDL_Scancode(key));
}

Key ToLetterKey(Key key, int letter) {
    if (letter >= 'a' && letter <= 'z') return Key(int(Key::A) + letter - 'a');
    const bool isOther = letter > 0 && letter <= kLastLatin && key >= Key::A && key <= Key::Z;
    return isOther ? Key::None : key;
}

}
