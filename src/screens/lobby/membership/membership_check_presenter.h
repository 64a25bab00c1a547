#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Notifies the player of new membership gifts.
class MembershipCheckPresenter : public IPresenter {
    host::Routine Run() override;
};

}
