#pragma once
#include "../sound/sound.h"

#include <string>

namespace velmorine::content {

// Reads an English text aloud with the program flite. `throat` is the same as in Speaker.
Sound ReadAloud(const std::string& text, double hertz, double throat);

}
