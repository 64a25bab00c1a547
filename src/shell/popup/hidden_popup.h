#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Hides a popup while this object exists, for example to show another popup in its place.
class HiddenPopup {
public:
    explicit HiddenPopup(Popup& popup) : popup_(&popup) { popup.Hide(); }
    HiddenPopup(const HiddenPopup&) = delete;
    ~HiddenPopup() {
        if (popup_ && popup_->IsOpened() && !popup_->IsClosing()) popup_->Show();
    }

private:
    Ref<Popup> popup_;
};

}
