#pragma once
#include "shell/popup/input_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Lets the player change their status message. If the server rejects it, they can try again.
class ChangeConditionPresenter : public IPresenter {
public:
    static constexpr int changedTextId = 30800017;
    struct Param : IPresenter::Param {
        std::string message;  // the current status message; not used yet
    };

private:
    host::Routine Run() override;
    static host::Routine ChangeConditionMessage(Ref<InputPopup> popup);
};

}
