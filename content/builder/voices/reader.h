#pragma once
#include "../sound/sound.h"

#include <string>

namespace velmorine::content {

// Synthesises English speech with the program flite. `hertz` is the average pitch.
Sound ReadAloud(const std::string& text, double hertz, double formantScale);

}
