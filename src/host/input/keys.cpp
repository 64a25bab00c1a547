#include "host/input/keys.h"

#include <SDL2/SDL.h>

namespace velmorine::host {

// Keyboards for Greek, Russian and the like have our letters beside their own, at the places that Key names.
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
