#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

struct PopupLayer {
    // In order of creation. Includes closed popups that haven't been destroyed yet.
    static inline std::vector<Ref<Popup>> opened;
};

}
