#pragma once
#include "shell/presenter/presenter.h"

namespace velmorine {

// Once a day, notifies the player of new gifts from their memberships. The result is always OK.
class MembershipCheckPresenter : public IPresenter {
    host::Routine Run() override;
};

}
