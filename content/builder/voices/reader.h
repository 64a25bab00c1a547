#pragma once
#include "../sound/sound.h"

#include <string>

namespace velmorine::content {

// Reads an English text aloud with the program flite. `hertz` is the average pitch.
Sound ReadAloud(const std::string& text, double hertz, double formantScale);

}
