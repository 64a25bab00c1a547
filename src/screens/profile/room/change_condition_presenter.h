#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks the player for another status message, until the server has taken one.
class ChangeConditionPresenter : public IPresenter {
public:
    struct Param : IPresenter::Param {
        std::string message;  // the one that he has
    };

private:
    host::Routine Run() override;
    static host::Routine ChangeConditionMessage(Ref<InputPopup> popup);
};

}
