#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks a new player for a nickname until the server has taken one. The popup stays open meanwhile, and begins anew
// after each that was refused.
class EntryNicknamePresenter : public IPresenter {
    host::Routine Run() override;
    static host::Routine Enter(std::shared_ptr<EntryNicknamePresenter> self, Ref<InputPopup> popup);

    bool isEntered_ = false;
};

}
