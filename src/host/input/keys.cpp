#include "host/input/keys.h"

#include <SDL2/SDL.h>

namespace velmorine::host {

// Letters with higher key codes, such as Greek or Russian ones, count as the Latin letter at the same position on a US
// keyboard.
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
