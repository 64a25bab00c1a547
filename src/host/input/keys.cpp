#include "host/input/keys.h"

#include <SDL2/SDL.h>

namespace velmorine::host {

// Key codes above this are non-Latin letters, such as Greek or Russian. Those keyboards also have Latin letters, at the
// positions that Key names.
static constexpr int lastLatin = 0xFF;

std::string NameOf(Key place) {
    const SDL_Keycode letter = SDL_GetKeyFromScancode(SDL_Scancode(place));
    return letter <= lastLatin ? SDL_GetKeyName(letter) : SDL_GetScancodeName(SDL_Scancode(place));
}

Key ByLetter(Key place, int letter) {
    if (letter >= 'a' && letter <= 'z') return Key(int(Key::A) + letter - 'a');
    const bool isOther = letter > 0 && letter <= lastLatin && place >= Key::A && place <= Key::Z;
    return isOther ? Key::None : place;
}

}
