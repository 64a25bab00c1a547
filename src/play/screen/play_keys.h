#pragma once
#include "host/input/keys.h"
#include "play/rules/enums.h"

#include <span>

namespace velmorine {

// A key plays a lane. They lie where the hands lie.
struct PlayKey {
    host::Key key;
    const char* name;
};
std::span<const PlayKey> KeysOf(MODE mode);  // one for each lane that it uses, from the left

}
