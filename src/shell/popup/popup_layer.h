#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

struct PopupLayer {
    // Includes closed popups that are kept for reuse.
    static inline std::vector<Ref<Popup>> opened;
};

}
