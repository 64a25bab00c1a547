#include "shell/popup/popup_root.h"

#include "shell/popup/popup.h"

namespace velmorine {

void PopupRoot::Created() {
    instance_ = this;
    Popup::Forget();
}

}
