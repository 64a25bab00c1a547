#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks a new player for a nickname. The popup stays open while the server checks the name, and is cleared if the server
// rejects it.
class EntryNicknamePresenter : public IPresenter {
    host::Routine Run() override;
    static host::Routine Enter(std::shared_ptr<EntryNicknamePresenter> self, Ref<InputPopup> popup);

    bool isEntered_ = false;
};

}
