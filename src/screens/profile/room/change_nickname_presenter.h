#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Gives the player another nickname: the first time for nothing, then for a ticket or diamonds. The popup stays open
// until the server has taken one, and begins anew after each that was refused. OK if there is a new one.
class ChangeNicknamePresenter : public IPresenter {
public:
    struct Param : IPresenter::Param {
        std::string nickname;  // the one that he has
    };

private:
    using Self = std::shared_ptr<ChangeNicknamePresenter>;
    host::Routine Run() override;
    static host::Routine RequestValidNickname(Self self, Ref<InputPopup> popup);
    static host::Async<bool> OpenConfirmPopup(Ref<InputPopup> inputPopup, std::string name);
    static host::Async<bool> RequsetChangeNickname(std::string name);

    bool isChanged_ = false;
};

}
