#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks a new player for a nickname, and asks again if the server rejects it.
class EntryNicknamePresenter : public IPresenter {
    host::Routine Run() override;
    static host::Routine SubmitNickname(std::shared_ptr<EntryNicknamePresenter> self, Ref<InputPopup> popup);

    bool isAccepted_ = false;
};

}
