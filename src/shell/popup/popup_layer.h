#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

struct PopupLayer {
    // Open popups. May also contain closed ones that haven't been destroyed yet.
    static inline std::vector<Ref<Popup>> opened;
};

}
