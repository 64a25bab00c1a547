#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Lets the player change their nickname. The first change is free; later ones cost a ticket or diamonds.
class ChangeNicknamePresenter : public IPresenter {
public:
    static constexpr int confirmChangeTextId = 6041, changedTextId = 30800016;
    struct Param : IPresenter::Param {
        std::string nickname;  // the current nickname
    };

private:
    using Self = std::shared_ptr<ChangeNicknamePresenter>;
    host::Routine Run() override;
    static host::Routine RequestValidNickname(Self self, Ref<InputPopup> popup);
    static host::Async<bool> OpenConfirmPopup(Ref<InputPopup> inputPopup, std::string newNickname);
    static host::Async<bool> RequsetChangeNickname(std::string newNickname);

    bool isChanged_ = false;
};

}
