#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// Hides a popup while this object exists, for example to show another popup in its place.
class PopupHideGuard {
public:
    explicit PopupHideGuard(Popup& popup) : popup_(&popup) { popup.Hide(); }
    PopupHideGuard(const PopupHideGuard&) = delete;
    ~PopupHideGuard() {
        if (popup_ && popup_->IsOpened() && !popup_->IsClosing()) popup_->Show();
    }

private:
    Ref<Popup> popup_;
};

}
