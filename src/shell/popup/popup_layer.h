#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

struct PopupLayer {
    static inline std::vector<Ref<Popup>> opened;  // in order of creation; with closed ones until they are destroyed
};

}
