#pragma once
#include "shell/popup/popup.h"

namespace velmorine {

// What the player does not see while something else is asked or shown. He gets it back however that ends.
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
