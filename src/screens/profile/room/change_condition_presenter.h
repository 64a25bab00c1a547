#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Lets the player change their status message. The popup stays open until the server accepts one.
class ChangeConditionPresenter : public IPresenter {
public:
    struct Param : IPresenter::Param {
        std::string message;  // the current one
    };

private:
    host::Routine Run() override;
    static host::Routine ChangeConditionMessage(Ref<InputPopup> popup);
};

}
