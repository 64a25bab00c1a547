#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks a new player for a nickname. The popup is hidden while the server checks the name. If the server rejects it, the
// popup appears again, with an empty text field.
class EntryNicknamePresenter : public IPresenter {
    host::Routine Run() override;
    static host::Routine RequestNickname(std::shared_ptr<EntryNicknamePresenter> self, Ref<InputPopup> popup);

    bool isEntered_ = false;
};

}
