#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

struct PopupLayer {
    // In order of creation. Closed popups stay in the list until they are destroyed.
    static inline std::vector<Ref<Popup>> opened;
};

}
