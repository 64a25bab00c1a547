#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

struct PopupLayer {
    // All popups in order of creation, including closed ones that haven't been destroyed yet.
    static inline std::vector<Ref<Popup>> opened;
};

}
